#pragma once
#include "combat/AnimaPoint.h"
#include "combat/Player.h"

/// A hero for tests of what is around him: he is there, can be moved, and does nothing by himself.
class PlainHero : public Player {
public:
    void onCreate() override {
        Instance = this;
        lastPositionV3 = object().position();
    }
    void onEnable() override {}
    void onStart() override {}
    void onFrame() override { UpdatePos(); }
    void onLateFrame() override {}
    void onDisable() override {}
};
