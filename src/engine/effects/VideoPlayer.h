#pragma once
#include "engine/Component.h"
#include "engine/FieldList.h"

#include <string>

/// Knows which film it shows and whether it runs. This build has no films to show.
class VideoPlayer final : public Component {
public:
    std::string file;
    bool loop = false;
    bool startsAlone = true; ///< whenever its object is switched on

    void play() { playing_ = true; }
    void stop() { playing_ = false; }
    bool isPlaying() const { return playing_ && isRunning(); }

    void onEnable() override { playing_ = startsAlone; }
    void onDisable() override { playing_ = false; }

    FIELDS(VideoPlayer, file, loop, startsAlone)
    OPERATIONS(VideoPlayer, play, stop)

private:
    bool playing_ = false;
};
