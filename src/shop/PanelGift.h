#pragma once
#include "foundation/UIManager.h"

#include <functional>

/// Offers packs of things, a page for each kind.
class PanelGift : public Component {
public:
    int kind = 8;
    int index = 0; ///< the page's own page

    void Init(int giftKind, const UIParams& params = {}) { Init(giftKind, {}, params); }
    /// The action runs when the panel closes.
    void Init(int giftKind, std::function<void()> action, const UIParams& params = {}) {
        kind = giftKind;
        index = params.empty() ? 0 : std::any_cast<int>(params[0]);
        closeAction = std::move(action);
    }

    void onDisable() override {
        if (const auto action = std::exchange(closeAction, {})) action();
    }

private:
    std::function<void()> closeAction;
};
