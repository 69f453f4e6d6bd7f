#pragma once
#include "engine/Component.h"
#include "engine/Field.h"
#include "engine/Layers.h"

/// Looks along its object's forward. Several work at once: each draws the layers it sees over what those of lower depth
/// have drawn. Places on the screen are in pixels from the lower left.
class Camera final : public Component {
public:
    enum class Background : int {
        Sky,   ///< of the scene's `Atmosphere`
        Color, ///< a plain one
        None,  ///< see-through
    };

    float depth = 0;
    float fieldOfView = 60; ///< from top to bottom, in degrees
    float narrowest = 0;    ///< a screen still narrower than this `aspect` shows as much from side to side as this one
    float height = 0;       ///< above 0 nothing gets smaller with the distance, and this much of the world is seen
    float nearest = 1, farthest = 500; ///< the less the first, the coarser are depths far away
    Background background = Background::Sky;
    Color color{0, 0, 0, 1};
    bool hasUsualLight = false; ///< what it sees is lit as if the scene had no `Atmosphere`

    /// What it sees, in content a list of the layers' names.
    struct Seen {
        Layers::Mask layers = Layers::All;
    } sees;

    float aspect() const; ///< width of the screen against its height
    float span() const;   ///< how much of the world shows from top to bottom: everywhere, or one unit ahead
    Mat4 view() const;
    Mat4 projection() const;

    /// A point of the world on the screen; z is how far ahead of the camera it is, below 0 behind it.
    Vec3 toScreen(Vec3 world) const;
    /// The point of the world that shows at a place of the screen, z units ahead.
    Vec3 toWorld(Vec3 screen) const;

    void onEnable() override;
    void onDisable() override;

    FIELDS(Camera, depth, fieldOfView, narrowest, height, nearest, farthest, background, color, hasUsualLight, sees)
};
void readValue(const Json& from, Camera::Seen& seen, ContentReader& reader);
