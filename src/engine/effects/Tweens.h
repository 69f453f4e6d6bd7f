#pragma once

class Tweens {
public:
    void step() {}
};
