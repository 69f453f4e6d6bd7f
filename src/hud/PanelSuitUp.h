#pragma once
#include "engine/SceneObject.h"
#include "engine/animation/Animator.h"
#include "engine/sound/SoundClip.h"

/// Halts the stage for two animations that fill the screen, one after the other.
class PanelSuitUp : public Component {
public:
    Need<SceneObject> objCard, objKestel;   ///< first and second,
    Need<Animator> aniCard, aniKestel;      ///< whose clocks go on in a pause
    Need<SceneObject> objEffect;            ///< beside the first
    std::vector<Ref<SceneObject>> tfRender; ///< hold models that must stand above the battle display
    Asset<SoundClip> acBackGround;
    Asset<SoundClip> acLtx; ///< what the hero says,
    float ltxTime = 0;      ///< so many real seconds after a clip has called for it

    void LtxSound();

    void onEnable() override;
    void onDisable() override;
    void onFrame() override;

    FIELDS(PanelSuitUp, objCard, objKestel, aniCard, aniKestel, objEffect, tfRender, acBackGround, acLtx, ltxTime)
    OPERATIONS(PanelSuitUp, LtxSound)
};
