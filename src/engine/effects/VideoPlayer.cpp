/*
 * Registers the video player component through one static object.
 */
#include "engine/effects/VideoPlayer.h"

#include "engine/ComponentType.h"

static const Registered<VideoPlayer> registeredVideoPlayer;
