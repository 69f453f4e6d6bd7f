#pragma once
#include "engine/sound/SoundClip.h"

#include <cstdint>
#include <memory>
#include <mutex>
#include <span>

/// Adds up what sounds at once, for two ears. The loudspeaker asks for it from a thread of its own.
class Mixer {
public:
    /// A clip as it is kept to be heard: in 16 bits, since music is long.
    struct Sound {
        std::vector<std::int16_t> middle, side; ///< as in `SoundClip::Samples`

        explicit Sound(const SoundClip::Samples& samples);
    };

    void start(int number, std::shared_ptr<const Sound> sound, float volume, bool loop);
    void setVolume(int number, float volume);
    void fadeOut(int number, int samples); ///< of one that has ended, does nothing

    /// What comes next, from -1 to 1: left and right by turns.
    void mix(std::span<float> ears);

private:
    struct Playing {
        int number;
        std::shared_ptr<const Sound> sound;
        float volume;
        bool loop;
        std::size_t at = 0;
        float left = 1;   ///< of its volume
        float fading = 0; ///< how much of it goes with each sample

        bool addTo(std::span<float> ears); ///< false once it has ended
    };
    Playing* find(int number);

    std::mutex mutex_;
    std::vector<Playing> playing_;
};
