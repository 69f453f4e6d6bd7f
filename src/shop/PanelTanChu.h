#pragma once
#include "engine/SceneObject.h"

/// Offers a way out when something is short.
class PanelTanChu : public Component {
public:
    int pageKind = 0; ///< 3: stamina

    void Init(int kind) { pageKind = kind; }
};
