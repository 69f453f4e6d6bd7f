#pragma once
#include "engine/SceneObject.h"

/// Offers a way out when something is short.
class PanelTanChu : public Component {
public:
    int pageKind = 0; ///< 3: stamina

    void Init(int kind) { pageKind = kind; }
    /// The page for something short: 1 star dust, 2 gold, 3 diamonds.
    void InitBuy(int /*kind*/, int /*num*/) { pageKind = 4; }
};
