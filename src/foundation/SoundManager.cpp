#include "foundation/SoundManager.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "engine/canvas/Interface.h"
#include "engine/sound/Sounds.h"
#include "foundation/UIManager.h"
#include "stage/LevelManger.h"

static const Registered<SoundManager, SoundPlayer, CloseAllAudioClip> registeredSoundManager;

Ref<SoundManager> SoundManager::self;

void SoundManager::onCreate() {
    self = this;
    object().keepAcrossScenes();
    world().interface->clicked = [sounds = Ref(this)](const SceneObject& control) { sounds->ControlClicked(control); };
}

void SoundManager::SetEffectAC(const Clip& audioClip) {
    const std::int64_t frame = world().clock.frame();
    if (std::exchange(lastEffectFrame, frame) == frame && lastEffect == audioClip) return;
    lastEffect = audioClip;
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
void SoundManager::SetStopTeachAudio() { teachAs->stop(); }

void SoundManager::SetAll(bool play) {
    beAllSoundPlay = play;
    for (const Ref<SoundSource>& source : Sources()) source->volume = play ? 1 : 0;
}

void SoundManager::SetBgAudioVolume(float v) { bgAS->volume = v; }
void SoundManager::SetEffectAudioVolume(float v) { effectAS->volume = v; }
void SoundManager::SetSpeakAudioVolume(float v) { loopAS->volume = speakAS->volume = v; }
void SoundManager::SetTeachAudioVolume(float v) { teachAs->volume = v; }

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

void SoundManager::SetPlayPetRoleAudio(bool isStart) {
    if (isStart) acBefore = bgAS->clip;
    SetPlayBgAC(isStart ? bg_PetRole : std::exchange(acBefore, nullptr));
}

void SoundManager::PlayBgAudioClip() {
    const LevelManger& levels = *LevelManger::Instance;
    if (levels.curAttackBossEnemyNum > 0 && levels.bossMusic) return SetPlayBgAC(levels.bossMusic);
    // Boss and gold stages look at the journey's too, before their own music counts.
    const LevelInfor* const journey = levels.JourneyStage();
    if (!journey || !journey->level_bgfight) return SetPlayBgAC(bg_fight);
    if (const LevelInfor* const stage = levels.ChosenStage()) SetPlayBgAC(stage->level_bgfight);
}

void SoundManager::PlayBossAudioClip() {
    LevelManger& levels = *LevelManger::Instance;
    const LevelInfor* const stage = levels.ChosenStage();
    if (!stage || stage->level_bgfightBoss.empty()) return;
    const Clips& pieces = stage->level_bgfightBoss;
    levels.bossMusic = pieces.size() > 1 && levels.bossMusic == pieces[0] ? pieces[1] : pieces[0];
    SetPlayBgAC(levels.bossMusic);
}

void SoundManager::PrepareStage() {
    Clips music{bg_Qte};
    if (const LevelInfor* const stage = LevelManger::Instance->ChosenStage()) {
        music.push_back(stage->level_bgfight);
        music.insert(music.end(), stage->level_bgfightBoss.begin(), stage->level_bgfightBoss.end());
    }
    for (const Clip& piece : music) world().sounds->prepare(piece);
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
