#pragma once
#include "engine/SceneObject.h"
#include "engine/sound/SoundClip.h"

/// Where a finger points, and what it says.
struct TipInfo {
    Need<SceneObject> FingerParent;
    bool showLight = false;
    std::string tip; ///< none: no text box and no voice
    Need<SceneObject> TipParent;
    Ref<SceneObject> TipBrother; ///< the text box comes just after it
    Vec3 tipPos{0};
    float destoryTm = -1; ///< game seconds until it hides; -1: it stays
    Asset<SoundClip> audioClip;

    FIELDS(TipInfo, FingerParent, showLight, tip, TipParent, TipBrother, tipPos, destoryTm, audioClip)
};

/// A finger that points at a control, with a tip or without. Once hidden it is gone.
class FingerTip : public Component {
public:
    Need<SceneObject> teachLightTF;
    Need<SceneObject> tipObj; ///< the template of the text box

    void SetFinger(const TipInfo& tipInfo);
    void onDisable() override;

    FIELDS(FingerTip, teachLightTF, tipObj)

private:
    Ref<SceneObject> tipClone;
    bool isSpeaking = false;
};
