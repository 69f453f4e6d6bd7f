#pragma once
#include "engine/SceneObject.h"

/// What the hero and all effects ride on; null puts them back on their own.
void SetHeroRide(SceneObject* platform);

/// A platform that makes a trip, with the hero or without.
class MovePlane : public Component {
public:
    Need<SceneObject> moveTf;                     ///< what moves
    std::vector<Ref<SceneObject>> movePlaneDoors; ///< hold him during the trip; the second one opens at its end
    Vec3 GoalPositon{0};                          ///< from its parent
    float moveTm = 0, delayTm = 0;                ///< seconds of the trip, and before it
    bool isSetPlayerMove = false;                 ///< he rides along

    void SetMove();
    void SetDoor(bool isClose); ///< shows all, or hides the second

    void onDisable() override;

    FIELDS(MovePlane, moveTf, movePlaneDoors, GoalPositon, moveTm, delayTm, isSetPlayerMove)

private:
    void Arrive();

    bool isRiding = false;
};

/// Starts several platforms, for a switch.
class SetPlaneMove : public Component {
public:
    std::vector<Ref<MovePlane>> movePlaneTfs;

    void SetMove() {
        for (const Ref<MovePlane>& plane : movePlaneTfs) plane->SetMove();
    }

    FIELDS(SetPlaneMove, movePlaneTfs)
};

/// Carries the hero while he is in its volume.
class SetPlayerParent : public Component {
public:
    Need<SceneObject> moveTf;

    void onTriggerEnter(SceneObject& other) override;
    void onTriggerExit(SceneObject& other) override;
    void onDisable() override;

    FIELDS(SetPlayerParent, moveTf)

private:
    bool isRiding = false;
};
