#pragma once

class Interface {
public:
    void dispatchEvents() {}
};
