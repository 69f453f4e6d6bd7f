#pragma once

class Effects {
public:
    void step() {}
};
