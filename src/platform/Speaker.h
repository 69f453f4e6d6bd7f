#pragma once
#include "engine/Random.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Sounds.h"

#include <future>
#include <map>
#include <unordered_map>

/// The computer's loudspeakers. A described clip is turned into sound when it is first played; one that is prepared,
/// while the game goes on.
class Speaker final : public SoundDevice {
public:
    Speaker(); ///< throws when there is none
    ~Speaker() override;

    bool prepare(const Asset<SoundClip>& clip) override;
    void start(int sound, const Asset<SoundClip>& clip, float volume, bool loop) override;
    void setVolume(int sound, float volume) override;
    void stop(int sound) override;
    void setPaused(bool paused);

private:
    using Sound = std::shared_ptr<const Mixer::Sound>;
    struct Made {
        Asset<SoundClip> clip;     ///< keeps the address its own
        std::future<Sound> coming; ///< of a prepared one
        Sound sound;
    };
    static Sound soundOf(const SoundClip& clip, int pitch = 0);
    Sound make(const Asset<SoundClip>& clip);

    std::map<std::pair<const SoundClip*, int>, Made> made_; ///< by clip and pitch; 0 is as it is described
    std::unordered_map<const SoundClip*, int> pitches_;     ///< at which varying clips were last heard
    std::unordered_map<int, const SoundClip*> music_;       ///< by sound
    Random random_;
    Mixer mixer_;
    unsigned device_ = 0;
};
