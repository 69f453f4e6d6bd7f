#pragma once

class Sounds {
public:
    void step() {}
};
