#pragma once
#include "engine/sound/Sounds.h"

/// Notes what is played once.
struct Ears : SoundDevice {
    std::vector<Asset<SoundClip>>& heard;

    explicit Ears(std::vector<Asset<SoundClip>>& into) : heard(into) {}
    void start(int, const Asset<SoundClip>& clip, float, bool loop) override {
        if (!loop) heard.push_back(clip);
    }
    void setVolume(int, float) override {}
    void stop(int) override {}
};
