#pragma once
#include "engine/Random.h"
#include "engine/sound/Sounds.h"

#include <cstdint>
#include <future>
#include <map>
#include <unordered_map>
#include <vector>

struct Mix_Chunk;

/// The computer's loudspeaker. A described clip is turned into sound when it is first played; one that is prepared,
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
    using Samples = std::vector<std::int16_t>;
    struct Made {
        Asset<SoundClip> clip;       ///< keeps the address its own
        std::future<Samples> coming; ///< of a prepared one
        Samples samples;
        Mix_Chunk* chunk = nullptr;
    };
    static Samples samplesOf(const SoundClip& clip, int pitch = 0);
    Mix_Chunk* make(const Asset<SoundClip>& clip);

    std::map<std::pair<const SoundClip*, int>, Made> made_; ///< by clip and pitch; 0 is as it is described
    std::unordered_map<const SoundClip*, int> pitches_;     ///< at which varying clips were last heard
    Random random_;
    std::unordered_map<int, int> channels_; ///< by sound
};
