#pragma once
#include "engine/Component.h"

/// A splash picture: after four seconds the game pauses and the picture goes.
class Loading : public Component {
public:
    void onEnable() override;
    void loadEnd();
};
