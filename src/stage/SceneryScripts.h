#pragma once
/// Scenery that follows the view, and effects that change the scenery.
#include "engine/SceneObject.h"
#include "stage/EnvirmentEffectConfig.h"

/// A far background: sinks as the camera rises, and the other way round.
class BgMoveWithCamera : public Component {
public:
    float bgMoveY = 1; ///< share of the camera's movement

    void onFrame() override;

    FIELDS(BgMoveWithCamera, bgMoveY)
};

/// Lets the `ChangeMaterialOffest` beside it scroll whenever the view moves on.
class BgMoveWithPlayer : public Component {
public:
    enum class moveWithType : int { withPlayer = 0, withCamera = 1 };

    moveWithType moveType = moveWithType::withPlayer;
    float BgMoveZ = 0, BgMoveY = 0; ///< speeds, in patterns a second

    void onFrame() override;

    FIELDS(BgMoveWithPlayer, moveType, BgMoveZ, BgMoveY)

private:
    Vec2 oriM_{0}; ///< the speeds last handed over
};

/// Looks like the land in which it stands: shows a copy of the piece that the present stage's building has for it, and
/// nothing where there is none, as on the practice fields.
class PieceOfLand : public Component {
public:
    std::string piece; ///< its name, of a child that the building keeps hidden

    void onEnable() override;

    FIELDS(PieceOfLand, piece)

private:
    Ref<SceneObject> from_, shown_;
};

/// Changes time, picture or scenery for a moment. Works on the hero's own effects only.
class ShowEnvirmentEffect : public Component {
public:
    std::vector<EnvirmentEffectConfig> envirmentConfigs;

    void onEnable() override;

    FIELDS(ShowEnvirmentEffect, envirmentConfigs)

private:
    static void DoEnvirmentEffect(const EnvirmentEffectConfig& config);
};
