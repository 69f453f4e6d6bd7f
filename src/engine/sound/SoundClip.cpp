#include "engine/sound/SoundClip.h"

#include "engine/Random.h"
#include "engine/World.h"
#include "engine/content/ContentReader.h"
#include "engine/content/Resources.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <span>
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
        if (made->tempo <= 0) {
            reader.fault("the tempo must be above 0");
            made->tempo = 60;
        }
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

/// One turn of a wave, from -1 to 1; the sharp ones are softer, since they sound louder.
float swing(SoundClip::Wave wave, float turn) {
    switch (wave) {
    case SoundClip::Wave::Sine: return std::sin(turn * 2 * std::numbers::pi_v<float>);
    case SoundClip::Wave::Triangle: return 4 * std::abs(turn - 0.5F) - 1;
    case SoundClip::Wave::Square: return turn < 0.5F ? 0.6F : -0.6F;
    case SoundClip::Wave::Saw: return 1.4F * turn - 0.7F;
    case SoundClip::Wave::Noise: return 0;
    }
    return 0;
}

/// Adds one note to the samples it sounds in.
void play(const SoundClip::Voice& voice, float pitch, std::span<float> samples, float rate) {
    constexpr float Release = 0.005F; // a note cut off at once would click
    const auto count = static_cast<float>(samples.size());
    const float glide = std::exp2(voice.slide / 12 / count);
    const float decay = voice.fade > 0 ? std::exp(-5 / (voice.fade * rate)) : 1;
    const float noise = voice.wave == SoundClip::Wave::Noise ? 1 : voice.noise;

    Random random;
    float step = pitch / rate;
    float turn = 0;
    float grain = 0, grainTurn = 1; // noise of a higher pitch changes more often
    float loudness = voice.volume;
    float time = 0;
    for (float& sample : samples) {
        turn += step;
        if (turn >= 1) turn -= std::floor(turn);
        if (noise > 0 && (grainTurn += step * 16) >= 1) {
            grainTurn = 0;
            grain = random.real(-1, 1);
        }
        const float edges = std::min({1.0F, time / (voice.attack * rate), (count - time) / (Release * rate)});
        sample += loudness * edges * glm::mix(swing(voice.wave, turn), grain, noise);
        step *= glide;
        loudness *= decay;
        ++time;
    }
}

} // namespace

std::vector<float> SoundClip::samples(int perSecond) const {
    const double length = this->length();
    const auto place = [&](double seconds) {
        return static_cast<std::size_t>(std::min(seconds, length) * perSecond + 0.5);
    };
    std::vector<float> all(place(length));
    for (const Voice& voice : voices) {
        double start = 0;
        do {
            for (const Tune::Note& note : voice.notes.notes) {
                const double end = start + note.beats * 60 / tempo;
                const std::span sounding(all.begin() + place(start), all.begin() + place(end));
                if (note.pitch > 0) play(voice, note.pitch, sounding, static_cast<float>(perSecond));
                start = end;
            }
        } while (voice.repeat && start > 0 && start < length);
    }
    for (float& one : all) one = std::clamp(one, -1.0F, 1.0F);
    return all;
}
