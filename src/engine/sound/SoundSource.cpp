#include "engine/sound/SoundSource.h"

#include "engine/ComponentType.h"
#include "engine/World.h"
#include "engine/sound/Sounds.h"

static const Registered<SoundSource> registeredSoundSource;

void SoundSource::playOnce(const Asset<SoundClip>& once) { world().sounds->start(*this, once, false); }

void SoundSource::play(const Asset<SoundClip>& next) {
    clip = next;
    play();
}

void SoundSource::play() { world().sounds->start(*this, clip, true); }

void SoundSource::stop() { world().sounds->stop(*this); }

bool SoundSource::isPlaying() const { return world().sounds->isPlaying(*this); }

void SoundSource::onEnable() {
    if (startsAlone) play();
}

void SoundSource::onDisable() { stop(); }
