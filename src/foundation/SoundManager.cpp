#include "foundation/SoundManager.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "engine/canvas/Interface.h"
#include "foundation/UIManager.h"

static const Registered<SoundManager, SoundPlayer, CloseAllAudioClip> registeredSoundManager;

Ref<SoundManager> SoundManager::self;

void SoundManager::onCreate() {
    self = this;
    object().keepAcrossScenes();
    world().interface->clicked = [sounds = Ref(this)](const SceneObject& control) { sounds->ControlClicked(control); };
}

void SoundManager::SetEffectAC(const Clip& audioClip) {
    lastEffectFrame = world().clock.frame();
    effectAS->playOnce(audioClip);
}

/// Every control of a page is heard: if what it does makes no sound, it clicks. In a fight the blows are heard.
void SoundManager::ControlClicked(const SceneObject& control) {
    const Ref<SceneObject> display = UIManager::mInstance().GetUIObject(EnumUIType::GamePanel);
    const Ref<SceneObject> lesson = UIManager::mInstance().GetUIObject(EnumUIType::PanelTutorial); // holds the control
    const bool isOfFight = display && (control.isBelow(*display) || (lesson && control.isBelow(*lesson)));
    if (!isOfFight && lastEffectFrame != world().clock.frame()) Click();
}

void SoundManager::SetPlaySpeakAC(const Clip& audioClip) {
    if (audioClip) speakAS->play(audioClip);
}

void SoundManager::SetStopSpeakAC() { speakAS->stop(); }
void SoundManager::SetPlayloopAC(const Clip& audioClip) { loopAS->play(audioClip); }
void SoundManager::SetPlayloopAC(bool isPlay) { isPlay ? loopAS->play() : loopAS->stop(); }
void SoundManager::SetPlayBgAC(const Clip& audioClip) { bgAS->play(audioClip); }
void SoundManager::SetPlayBgAC(bool isPlay) { isPlay ? bgAS->play() : bgAS->stop(); }
void SoundManager::SetTeachAudioPlay(const Clip& audioClip) { teachAs->play(audioClip); }

void SoundManager::SetAll(bool play) {
    beAllSoundPlay = play;
    for (const Ref<SoundSource>& source : Sources()) source->volume = play ? 1 : 0;
}

void SoundManager::SetAllSoundCanPlay() {
    for (const Ref<SoundSource>& source : Sources()) source->mute = false;
}

void SoundManager::TemporaryBgAc(bool isStart) {
    if (isStart) {
        tempBgAudio = bgAS->clip;
        isBeforeBgPlaying = bgAS->isPlaying();
    } else {
        bgAS->clip = tempBgAudio;
        SetPlayBgAC(isBeforeBgPlaying);
    }
}

void SoundPlayer::onEnable() {
    if (!ac) return;
    if (audioType == AudioType::Effect)
        SoundManager::self->SetEffectAC(ac);
    else if (audioType == AudioType::Speak)
        SoundManager::self->SetPlaySpeakAC(ac);
    else
        Log::info("记得选择audioType");
}

void CloseAllAudioClip::onEnable() {
    for (const Ref<SoundSource>& source : SceneAudioSources)
        source->object().setActive(SoundManager::self->beAllSoundPlay);
}
