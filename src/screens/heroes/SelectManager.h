#pragma once
#include "engine/SceneObject.h"

/// The stage on which heroes and pets stand while they are chosen.
class SelectManager : public Component {
public:
    static Ref<SelectManager> self;

    std::vector<Ref<SceneObject>> uiPlayers; ///< the hero models
    Ref<SceneObject> cameraTf, bg, tai;      ///< camera, background and platform

    void CloseRole(); ///< hides every hero
    void Close() { object().hide(); }

    void onCreate() override { self = this; }

    FIELDS(SelectManager, uiPlayers, cameraTf, bg, tai)
};
