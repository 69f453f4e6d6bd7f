#include "engine/sound/Sounds.h"

#include "engine/SceneObject.h"
#include "engine/World.h"
#include "engine/sound/SoundSource.h"

void Sounds::start(SoundSource& source, const Asset<SoundClip>& clip, bool main) {
    if (main)
        for (Sound& one : sounds_)
            if (one.main && one.source.get() == &source) one.source = nullptr;
    constexpr double Simultaneous = 0.04;
    if (!main && std::ranges::any_of(sounds_, [&](const Sound& one) {
            return one.clip == clip && one.source && realTime() - one.start < Simultaneous;
        }))
        return;
    if (clip && source.isEnabled() && source.object().isActive())
        sounds_.push_back({++last_, source, clip, main, realTime(), clip->length()});
}

void Sounds::stop(const SoundSource& source) {
    for (Sound& one : sounds_)
        if (one.source.get() == &source) one.source = nullptr;
}

bool Sounds::isOver(const Sound& sound) {
    return !sound.source || (!sound.loop && realTime() - sound.start >= sound.length);
}

bool Sounds::isPlaying(const SoundSource& source) const {
    for (const Sound& one : sounds_)
        if (one.source.get() == &source && !isOver(one)) return true;
    return false;
}

void Sounds::step() {
    for (Sound& one : sounds_) {
        if (isOver(one)) {
            if (device && one.begun) device->stop(one.number);
            continue;
        }
        const SoundSource& source = *one.source;
        const float volume = source.mute ? 0 : source.volume * one.clip->volume;
        if (!one.begun) {
            one.loop = one.main && source.loop;
            // Music takes a moment to make. It begins when it is there; no frame waits for it.
            if (device && one.loop && !device->prepare(one.clip)) continue;
            if (device) device->start(one.number, one.clip, volume, one.loop);
        } else if (device && volume != one.volume) {
            device->setVolume(one.number, volume);
        }
        one.begun = true;
        one.volume = volume;
    }
    std::erase_if(sounds_, isOver);
}
