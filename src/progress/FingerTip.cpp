#include "progress/FingerTip.h"

#include "engine/canvas/Text.h"
#include "foundation/SoundManager.h"

static const Registered<FingerTip> registeredFingerTip;

void FingerTip::SetFinger(const TipInfo& tipInfo) {
    if (!object().isActive()) return;
    teachLightTF->setActive(tipInfo.showLight);
    if (tipInfo.tip.empty()) return;

    tipClone = tipObj->copyUnder(&*tipInfo.TipParent);
    tipClone->setLocalPosition(tipInfo.tipPos);
    tipClone->setLocalScale(1);
    if (tipInfo.TipBrother) tipClone->setSiblingIndex(tipInfo.TipBrother->siblingIndex() + 1);
    tipClone->inChildren<Text>()->text = tipInfo.tip;
    isSpeaking = static_cast<bool>(tipInfo.audioClip);
    SoundManager::self->SetPlaySpeakAC(tipInfo.audioClip);
}

void FingerTip::onDisable() {
    if (isSpeaking) SoundManager::self->SetStopSpeakAC();
    if (tipClone) tipClone->destroy();
    object().destroy();
}
