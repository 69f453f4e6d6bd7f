#pragma once
#include "engine/SceneObject.h"
#include "engine/effects/VideoPlayer.h"

/// Offers a reward video, with a clip of what it is about.
class PanelLoginVideo : public Component {
public:
    Ref<VideoPlayer> player;
    std::string videoName;

    void OnClickWatchVideo();
    void OnClickBack();

    void onCreate() override;

    FIELDS(PanelLoginVideo, player, videoName)
    OPERATIONS(PanelLoginVideo, OnClickWatchVideo, OnClickBack)
};

/// An announcement.
class PanelGongGao : public Component {
public:
    void OnClickBack();

    void onEnable() override;

    OPERATIONS(PanelGongGao, OnClickBack)
};
