#pragma once
#include "engine/SceneObject.h"

class EnemySpringPath;

/// A piece of ground, a unit cube scaled to its size. Enemies find their way from board to board. A bottom board is the
/// floor of a pit: it hurts the hero, again and again, or throws him back.
class GroundBoard : public Component {
public:
    int index = 0;                                        ///< its place among the stage's boards, from left to right
    Vec3 pointLeft{0}, pointRight{0};                     ///< the ends of its top
    Ref<EnemySpringPath> springPathLeft, springPathRight; ///< how enemies jump onto it from its neighbours

    // ---- bottom boards
    bool isBottom = false;
    bool isReset = false; ///< throws the hero back to a rebirth point after one hit
    float damageNum = 200;
    bool isPercent = false; ///< hurts by `damagePercent` of the hero's full HP instead
    float damagePercent = 0.5F;
    float time_dis = 2;   ///< seconds between two hits
    bool isEnter = false; ///< the hero is on it

    void OnHitStay(); ///< one hit

    void onStart() override;
    void onFrame() override;
    void onTriggerEnter(SceneObject& other) override;
    void onTriggerStay(SceneObject& other) override;
    void onTriggerExit(SceneObject& other) override;

    FIELDS(GroundBoard, springPathLeft, springPathRight, isBottom, isReset, damageNum, isPercent, damagePercent,
           time_dis)

private:
    float curtime = 0; ///< since the last hit
};
