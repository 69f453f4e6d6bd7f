#pragma once
#include "engine/Component.h"
#include "engine/FieldList.h"
#include "engine/Maths.h"
#include "engine/effects/Material.h"

/// Light, fog and sky of a scene. Of several the one of the highest `order` counts, and of equals the one enabled last;
/// the fields may be changed at any time.
class Atmosphere : public Component {
public:
    int order = 0; ///< as it was when enabled

    Vec3 lightDirection{-0.6F, -1, 0.4F}; ///< where the light goes
    Color light{1, 0.97F, 0.9F, 1};
    Color shade{0.45F, 0.5F, 0.62F, 1}; ///< on the sides that the light doesn't reach

    bool fog = false;
    Color fogColor{0.7F, 0.78F, 0.86F, 1};
    float fogStart = 30, fogEnd = 120; ///< distance from the camera: nothing of it, nothing but it

    Color skyTop{0.35F, 0.55F, 0.85F, 1}, skyBottom{0.8F, 0.88F, 0.95F, 1};
    Color skyTint; ///< multiplies both

    NamedValues colors; ///< what the shapes' named colours are here, instead of those in `colors.json`

    void onEnable() override;
    void onDisable() override;

    FIELDS(Atmosphere, order, lightDirection, light, shade, fog, fogColor, fogStart, fogEnd, skyTop, skyBottom, skyTint,
           colors)
};
