#pragma once
#include "engine/Component.h"
#include "engine/sound/SoundClip.h"

/// Plays sounds in one of the five ways the game needs: once over whatever else sounds, one that replaces the last,
/// stop, volume, loop. Sound goes on in real time while the game is paused. Hiding the object or switching the source
/// off ends it. Without a clip there is silence.
class SoundSource final : public Component {
public:
    Asset<SoundClip> clip;
    float volume = 1;         ///< may be changed while it plays
    bool mute = false;        ///< the same
    bool loop = false;        ///< counts from the next `play`
    bool startsAlone = false; ///< plays its clip whenever its object is switched on

    void playOnce(const Asset<SoundClip>& once); ///< over all that this source plays; keeps its own clip
    void play(const Asset<SoundClip>& next);     ///< takes the clip over and plays it from the start
    void play();
    void stop();
    bool isPlaying() const; ///< anything, also unheard

    void onEnable() override;
    void onDisable() override;

    FIELDS(SoundSource, clip, volume, mute, loop, startsAlone)
};
