#pragma once
#include "stage/EnemySpringPath.h"

/// A pad that throws what touches it along its way.
class SpringPad : public Component {
public:
    Ref<SceneObject> colliderEffectObj;

    void onCreate() override { initScale = object().localScale(); }

    FIELDS(SpringPad, colliderEffectObj)

protected:
    void Squash(); ///< what shows of the throw

private:
    Vec3 initScale{1};
};

/// Throws the hero, and on vehicle stages the vehicle. It also throws a hero who passes it for the first time.
class Spring : public SpringPad {
public:
    Ref<SpringPath> springPath; ///< none: its parent's

    void SetAttackMode(SceneObject& rider);
    void SetShootMode(SceneObject& rider);

    void onCreate() override;
    void onFrame() override;
    void onTriggerEnter(SceneObject& other) override { Fire(other); }
    void onTriggerExit(SceneObject& other) override { Fire(other); }

    FIELDS(Spring, springPath)

private:
    void Fire(SceneObject& rider);
    void StartHere() const; ///< the way begins at this spring

    bool isEnter = false;
};

/// Throws the enemies that want to get to its board, also who stood on it before he wanted to.
class EnemySpring : public SpringPad {
public:
    Ref<EnemySpringPath> springPath; ///< none: its parent's

    void onCreate() override;
    void onTriggerStay(SceneObject& other) override;

    FIELDS(EnemySpring, springPath)
};
