#pragma once
#include "engine/SceneObject.h"
#include "engine/animation/Animator.h"
#include "engine/sound/SoundClip.h"

/// Halts the stage for two animations that fill the screen, one after the other.
class PanelSuitUp : public Component {
public:
    Need<SceneObject> objCard, objKestel;   ///< shown first and second
    Need<Animator> aniCard, aniKestel;      ///< their clocks go on in a pause
    Need<SceneObject> objEffect;            ///< shown beside the first
    std::vector<Ref<SceneObject>> tfRender; ///< hold models that must stand above the battle display
    Asset<SoundClip> acBackGround;
    Asset<SoundClip> acLtx; ///< what the hero says
    float ltxTime = 0;      ///< real seconds from a clip's call to his words

    void LtxSound();

    void onEnable() override;
    void onDisable() override;
    void onFrame() override;

    FIELDS(PanelSuitUp, objCard, objKestel, aniCard, aniKestel, objEffect, tfRender, acBackGround, acLtx, ltxTime)
    OPERATIONS(PanelSuitUp, LtxSound)
};
