#include "engine/sound/Mixer.h"

#include "engine/Maths.h"

#include <algorithm>

namespace {
constexpr float Loudest = 32767; // of 16 bits

std::vector<std::int16_t> inSixteenBits(const std::vector<float>& samples) {
    std::vector<std::int16_t> made(samples.size());
    std::ranges::transform(samples, made.begin(), [](float sample) {
        return static_cast<std::int16_t>(glm::clamp(sample, -1.0F, 1.0F) * Loudest);
    });
    return made;
}
} // namespace

Mixer::Sound::Sound(const SoundClip::Samples& samples)
    : middle(inSixteenBits(samples.middle)), side(inSixteenBits(samples.side)) {}

void Mixer::start(int number, std::shared_ptr<const Sound> sound, float volume, bool loop) {
    if (sound->middle.empty()) return;
    const std::lock_guard lock(mutex_);
    playing_.push_back({number, std::move(sound), volume, loop});
}

void Mixer::setVolume(int number, float volume) {
    const std::lock_guard lock(mutex_);
    if (Playing* const one = find(number)) one->volume = volume;
}

void Mixer::fadeOut(int number, int samples) {
    const std::lock_guard lock(mutex_);
    if (Playing* const one = find(number)) one->fading = 1 / static_cast<float>(samples);
}

void Mixer::mix(std::span<float> ears) {
    std::ranges::fill(ears, 0.0F);
    const std::lock_guard lock(mutex_);
    std::erase_if(playing_, [&](Playing& one) { return !one.addTo(ears); });
}

bool Mixer::Playing::addTo(std::span<float> ears) {
    const auto& [middle, side] = *sound;
    for (std::size_t i = 0; i < ears.size(); i += 2, ++at) {
        if (at == middle.size()) {
            if (!loop) return false;
            at = 0;
        }
        left -= fading;
        if (left <= 0) return false;
        const float loudness = volume * left / Loudest;
        const int aside = side.empty() ? 0 : side[at];
        ears[i] += loudness * static_cast<float>(middle[at] - aside);
        ears[i + 1] += loudness * static_cast<float>(middle[at] + aside);
    }
    return true;
}

Mixer::Playing* Mixer::find(int number) {
    const auto found = std::ranges::find(playing_, number, &Playing::number);
    return found == playing_.end() ? nullptr : &*found;
}
