#pragma once
#include "engine/canvas/CanvasPart.h"
#include "engine/content/ContentCall.h"

/// Darkens and sinks in while a finger is on it, springs back from a click, and calls what content names:
///
///     "Button": { "call": "PanelShop.OnClickMenu", "number": 2 }
///
/// Any component that handles clicks makes a button of its object; this one is for the look and for such calls.
class Button : public CanvasPart {
public:
    /// Asked before each call; the game has one gate for all its buttons.
    static inline bool (*letsThrough)() = nullptr;

    ContentCall call;
    int number = 0;                         ///< given to an operation that takes a number
    std::string text;                       ///< given to an operation that takes a text
    Color pressedTint{0.7F, 0.7F, 0.7F, 1}; ///< white for one that shows nothing of a touch

    void onClick(PointerEvent&) override;
    void apply(CanvasElement& element) const override;

    FIELDS(Button, call, number, text, pressedTint)

protected:
    virtual void press() { call.run(*this, number, text); } ///< once the gate is passed

private:
    double clickedAt_ = -1; ///< real time
};
