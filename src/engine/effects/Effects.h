#pragma once
#include "engine/Random.h"

#include <vector>

class Atmosphere;
class Camera;
class ImageEffect;
class Mesh;
class Particles;
class Timeline;
class Trail;

/// What there is to draw. Each list holds the enabled components of one class in the order they were enabled; they put
/// themselves in and out. Particles still fly for a moment after their object was hidden.
class Effects {
public:
    std::vector<Mesh*> meshes;
    std::vector<Trail*> trails;
    std::vector<Particles*> particles;
    std::vector<ImageEffect*> imageEffects;
    std::vector<Camera*> cameras; ///< `camerasByDepth` for drawing
    std::vector<Atmosphere*> atmospheres;
    std::vector<Timeline*> timelines;

    /// The enabled cameras, the one to draw first in front.
    const std::vector<Camera*>& camerasByDepth();
    const Atmosphere& atmosphere() const;
    /// That of a picture taken along +z: its light comes over the viewer's head, and faces are lit to whichever side
    /// they look.
    static const Atmosphere& usualAtmosphere();

    /// Looks have chance numbers of their own, so that they never change how a fight runs.
    Random random;

    int told = 0; ///< bodies that got a `Skin::tones` of their own

    void step();
    void begin(); ///< shows what has been switched on since
};
