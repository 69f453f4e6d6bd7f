#pragma once
#include "engine/sound/Sounds.h"

#include <cstdint>
#include <unordered_map>
#include <vector>

struct Mix_Chunk;

/// The computer's loudspeaker. A described clip is turned into sound when it is first played.
class Speaker final : public SoundDevice {
public:
    Speaker(); ///< throws when there is none
    ~Speaker() override;

    void prepare(const Asset<SoundClip>& clip) override { make(clip); }
    void start(int sound, const Asset<SoundClip>& clip, float volume, bool loop) override;
    void setVolume(int sound, float volume) override;
    void stop(int sound) override;
    void setPaused(bool paused);

private:
    struct Made {
        Asset<SoundClip> clip; ///< keeps the address its own
        std::vector<std::int16_t> samples;
        Mix_Chunk* chunk = nullptr;
    };
    Mix_Chunk* make(const Asset<SoundClip>& clip);

    std::unordered_map<const SoundClip*, Made> made_;
    std::unordered_map<int, int> channels_; ///< by sound
};
