#pragma once
#include "engine/Component.h"
#include "engine/FieldList.h"
#include "engine/Maths.h"

#include <string_view>

/// Changes the whole picture of the camera on its object, while it is enabled.
class ImageEffect final : public Component {
public:
    enum class Kind : int {
        MotionBlur,
        Blur,
        Grey,
        Negative,
        Tint,     ///< toward `color`
        Vignette, ///< toward `color` at the edges
        Wave,
    };

    Kind kind = Kind::MotionBlur;
    float strength = 1; ///< 0 changes nothing
    float speed = 1;
    float size = 1;
    Color color;

    /// Adds the effect of that name to a camera's object; empty when there is none. `destroy` takes it off again.
    static Ref<ImageEffect> add(SceneObject& camera, std::string_view kind);
    /// Sets a number by name: strength, speed, size, red, green, blue. False when there is none of that name.
    bool set(std::string_view setting, float value);

    void onEnable() override;
    void onDisable() override;

    FIELDS(ImageEffect, kind, strength, speed, size, color)
};
