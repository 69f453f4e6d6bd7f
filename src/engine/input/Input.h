#pragma once

class Input {
public:
    void beginFrame() {}
};
