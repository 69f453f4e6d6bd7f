#pragma once
#include "engine/Field.h"

#include <string>
#include <vector>

/// Notes one after the other. Content writes "C4 F#4:2 - Bb3:0.5": letter, # or b, and octave; ":2" makes it that many
/// beats long, "-" is silence.
struct Tune {
    struct Note {
        float pitch = 440; ///< in hertz; 0 is silence
        float beats = 1;
    };
    std::vector<Note> notes;
};
void readValue(const Json& from, Tune& tune, ContentReader& reader);

/// A described sound, from a click to looping music. "click" is `sounds/click.json`:
///
///     { "tempo": 140, "voices": [ { "wave": "Square", "notes": "C4 E4 G4:2", "volume": 0.5 },
///                                 { "wave": "Noise", "notes": "C5 - C5 -", "fade": 0.1 } ] }
struct SoundClip {
    enum class Wave : int { Sine, Triangle, Square, Saw, Noise };

    struct Voice {
        Wave wave = Wave::Sine;
        Tune notes{{{}}};
        float volume = 1;
        float slide = 0;       ///< semitones that each note glides up (below 0: down) until its end
        float attack = 0.005F; ///< seconds until a note is at its loudest
        float fade = 0;        ///< seconds until it has all but died away; 0 holds it
        float noise = 0;       ///< how much noise is mixed in, up to 1
        bool repeat = false;   ///< begins again until the longest voice has ended

        FIELDS(Voice, wave, notes, volume, slide, attack, fade, noise, repeat)
    };

    std::string name;
    float tempo = 60; ///< beats a minute
    float volume = 1;
    std::vector<Voice> voices; ///< sound together

    double length() const; ///< in seconds
    /// The sound itself on one channel, from -1 to 1, without its volume.
    std::vector<float> samples(int perSecond) const;

    /// Null when there is none.
    static Asset<SoundClip> load(const std::string& name);

    FIELDS(SoundClip, tempo, volume, voices)
};
