#pragma once

class Animators {
public:
    void step() {}
};
