#pragma once
#include "engine/SceneObject.h"

/// Leads from the first scene to the menus.
class LoadMain : public Component {
public:
    void onStart() override { StartLoading(); }
    void StartLoading();
};
