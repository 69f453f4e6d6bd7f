#pragma once
#include "combat/PlayerStateType.h"
#include "combat/RoleBase.h"

/// The hero that the player steers.
class Player : public RoleBase {
public:
    static Ref<Player> Instance; ///< the one in control; empty while there is none

    PlayerStateType stateType = PlayerStateType::Move;
    bool isRollDrog = false; ///< his dash has become a counter: slow motion runs

    /// How far he moved in the last frame.
    Vec3 getMoveV3() const { return curMoveV3_; }

    void onCreate() override;
    void onFrame() override;

private:
    void UpdatePos();

    Vec3 curMoveV3_{0}, lastPositionV3_{0};
};
