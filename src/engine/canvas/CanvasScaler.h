#pragma once
#include "engine/Component.h"
#include "engine/FieldList.h"
#include "engine/Maths.h"

/// Lets an outermost canvas fill the screen, whatever its size and shape: the canvas keeps the reference width (match
/// 0), the reference height (match 1) or something between, and is as wide or high as the screen asks for in the other
/// direction. It stands where the interface camera looks.
class CanvasScaler final : public Component {
public:
    Vec2 reference() const { return reference_; }
    float match() const { return match_; }
    void setMatch(float match);

    /// Brings size and scale in line with the screen.
    void fit();

    FIELDS(CanvasScaler, reference_, match_)

protected:
    void objectShown() override { fit(); }

private:
    Vec2 reference_{960, 540};
    float match_ = 1;
};
