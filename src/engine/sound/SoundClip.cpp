#include "engine/sound/SoundClip.h"

#include "engine/Random.h"
#include "engine/World.h"
#include "engine/content/ContentReader.h"
#include "engine/content/Resources.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <sstream>

#include <nlohmann/json.hpp>

Asset<SoundClip> SoundClip::load(const std::string& name) {
    Resources& resources = *world().resources;
    return resources.shared<SoundClip>(name, [&]() -> Asset<SoundClip> {
        const std::string file = "sounds/" + name;
        const Json* found = resources.json(file);
        if (!found) return nullptr;
        ContentReader reader(file + ".json");
        auto made = std::make_shared<SoundClip>();
        made->name = name;
        readFields(*found, made.get(), detail::recordFields<SoundClip>(), reader);
        return made;
    });
}

void readValue(const Json& from, Tune& tune, ContentReader& reader) {
    std::string text;
    detail::readValue(from, text, reader);
    tune.notes.clear();
    std::istringstream words(text);
    for (std::string word; words >> word;) {
        std::istringstream letters(word);
        Tune::Note note{0, 1};
        const int letter = letters.get();
        bool good = letter == '-';
        if (letter >= 'A' && letter <= 'G') {
            static constexpr int semitones[] = {9, 11, 0, 2, 4, 5, 7};
            int step = semitones[letter - 'A'];
            if (letters.peek() == '#') letters.get(), ++step;
            if (letters.peek() == 'b') letters.get(), --step;
            const int octave = letters.get() - '0';
            good = octave >= 0 && octave <= 9;
            note.pitch = 440 * std::exp2(static_cast<float>(step - 9 + 12 * (octave - 4)) / 12);
        }
        if (letters.peek() == ':') {
            letters.get();
            good = good && letters >> note.beats && note.beats > 0;
        }
        if (!good || letters.peek() != std::istringstream::traits_type::eof())
            reader.fault("\"" + word + "\" is no note");
        else
            tune.notes.push_back(note);
    }
}

double SoundClip::length() const {
    double longest = 0;
    for (const Voice& voice : voices) {
        double beats = 0;
        for (const Tune::Note& note : voice.notes.notes) beats += note.beats;
        longest = std::max(longest, beats);
    }
    return longest * 60 / tempo;
}

namespace {

/// One turn of a wave, from -1 to 1.
float swing(SoundClip::Wave wave, float turn) {
    switch (wave) {
    case SoundClip::Wave::Sine: return std::sin(turn * 2 * std::numbers::pi_v<float>);
    case SoundClip::Wave::Triangle: return 4 * std::abs(turn - 0.5F) - 1;
    case SoundClip::Wave::Square: return turn < 0.5F ? 0.6F : -0.6F; // as loud as the others
    case SoundClip::Wave::Saw: return 1.4F * turn - 0.7F;
    case SoundClip::Wave::Noise: return 0;
    }
    return 0;
}

} // namespace

std::vector<float> SoundClip::samples(int perSecond) const {
    constexpr float Release = 0.005F; // a note cut off at once would click
    const auto rate = static_cast<float>(perSecond);
    std::vector<float> all(static_cast<std::size_t>(std::ceil(length() * perSecond)));
    for (const Voice& voice : voices) {
        Random random;
        double start = 0;
        for (const Tune::Note& note : voice.notes.notes) {
            const double end = start + note.beats * 60 / tempo;
            const auto first = static_cast<std::size_t>(start * perSecond);
            const std::size_t last = std::min(static_cast<std::size_t>(end * perSecond), all.size());
            const float seconds = static_cast<float>(end - start);
            start = end;
            if (note.pitch <= 0) continue;
            float turn = 0;
            float grain = 0;
            for (std::size_t i = first; i < last; ++i) {
                const float time = static_cast<float>(i - first) / rate;
                turn += note.pitch * std::exp2(voice.slide * time / seconds / 12) / rate;
                if (turn >= 1 || i == first) turn -= std::floor(turn);
                // Noise of a higher pitch changes more often.
                if (std::fmod(turn * 16, 1.0F) < note.pitch * 16 / rate) grain = random.real(-1, 1);
                const float noise = voice.wave == Wave::Noise ? 1 : voice.noise;
                float loud = voice.volume * std::min({1.0F, time / voice.attack, (seconds - time) / Release});
                if (voice.fade > 0) loud *= std::exp(-5 * time / voice.fade);
                all[i] += loud * glm::mix(swing(voice.wave, turn), grain, noise);
            }
        }
    }
    for (float& one : all) one = std::clamp(one, -1.0F, 1.0F);
    return all;
}
