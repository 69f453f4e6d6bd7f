#pragma once
#include "combat/PlayerKinds.h"
#include "engine/Maths.h"
#include "engine/Ref.h"

#include <vector>

class DynamicBuilding;
class Enemy;
class Organ;
class SceneObject;
class SokobanBox;
class Tween;
class Vehicle;

/// What the stage has to do with the hero: the box he pushes, the lever at his hand, the ground that carries him, a way
/// that the story leads him.
struct HeroErrands {
    Ref<::SokobanBox> SokobanBox; ///< the box he pushes
    bool isToSokoban = false;     ///< stands at one
    bool isNoSokoban = false;     ///< nothing in front of him
    float distanceBetweenBoxAndPlayer = 0;

    int OpenDoorI = 0;            ///< which door or switch he uses
    bool isOrganPosition = false; ///< to which side he uses it
    Ref<Organ> organTf;

    PlotMoveType plotMoveType = PlotMoveType::PlotRun;
    Vec3 plotGoal{0};
    int rollLoopI = 0;
    Ref<SceneObject> pathTF; ///< the loop he rolls along
    Ref<Tween> moveTween;    ///< a scripted move that runs

    bool isOnMovePlane = false;
    Ref<SceneObject> movePlaneTF;
    std::vector<Ref<DynamicBuilding>> dynamicBuildings; ///< near enough for his fatal skill
};

/// How he rides, in the stages with a vehicle.
struct HeroRide {
    Ref<Vehicle> vehicle;
    bool isOnVehicle = false, isOnBridge = false;
    bool isCanFlyMove = true; ///< false while he is carried back onto the road: unseen, and without weight
    float flyShootSpeed = 0;
    bool isRaceModeNoEnter = false, isRaceModeDown = false, isRaceModeRight = false; ///< how the player steers
};
