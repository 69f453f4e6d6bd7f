#pragma once
#include "engine/Ref.h"
#include "engine/sound/SoundClip.h"

#include <memory>
#include <vector>

class SoundSource;

/// What sounds come out of; the platform makes one. Each sound has a number of its own. `stop` is also told of sounds
/// that have just ended by themselves.
class SoundDevice {
public:
    virtual ~SoundDevice() = default;
    /// Begins to make a clip that will be needed soon; tells whether it can be heard at once.
    virtual bool prepare(const Asset<SoundClip>&) { return true; }
    virtual void start(int sound, const Asset<SoundClip>& clip, float volume, bool loop) = 0;
    virtual void setVolume(int sound, float volume) = 0;
    virtual void stop(int sound) = 0;
};

/// All that sounds now. Time counts without a device too, so that sources know when they have ended.
class Sounds {
public:
    std::unique_ptr<SoundDevice> device; ///< none is silence

    /// The main sound of a source replaces the one before; others play over it. One that is as good as simultaneous
    /// with another of the same clip would only make it louder, so it is left out.
    void start(SoundSource& source, const Asset<SoundClip>& clip, bool main);
    void stop(const SoundSource& source);
    /// Makes a long clip ready, which takes a moment, before it is needed.
    void prepare(const Asset<SoundClip>& clip) const {
        if (device && clip) device->prepare(clip);
    }
    bool isPlaying(const SoundSource& source) const;

    /// Brings the device in line with what the frame has started, changed and stopped.
    void step();

private:
    struct Sound {
        int number;
        Ref<SoundSource> source; ///< empty: to be stopped
        Asset<SoundClip> clip;
        bool main;
        double start;
        double length;      ///< of the clip, in seconds
        bool begun = false; ///< the device knows it, with this volume
        float volume = 0;
        bool loop = false;
    };
    static bool isOver(const Sound& sound);

    std::vector<Sound> sounds_;
    int last_ = 0;
};
