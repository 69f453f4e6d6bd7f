#pragma once
#include "engine/SceneObject.h"

/// The player's stamina: each stage costs a point, and points come back by themselves.
class EnargyManager : public Component {
public:
    static Ref<EnargyManager> self;

    int CurEnargy() const { return curEnargy; }
    /// Adds points from a reward or a deal.
    void AddEnargy(int num) { curEnargy += num; }

    void onCreate() override { self = this; }

private:
    int curEnargy = 50;
};
