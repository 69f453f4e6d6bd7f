#pragma once
#include "combat/RoleBase.h"

#include <map>
#include <optional>
#include <vector>

class Mesh;

/// Who shows in the picture, and where: all who fight, and the pet. Lights and shadows don't count.
class Figures {
public:
    /// What somebody takes up of the picture, whose middle is 0 and whose upper edge 1.
    struct Area {
        Vec2 from{100}, to{-100};
        float ahead = 0; ///< units from the camera

        bool isEmpty() const { return from.x > to.x; }
    };
    struct Figure {
        Ref<Component> who;
        Area before, now; ///< in the last frame, and in this one
        Vec3 place{0};    ///< in the world
        Vec3 way{0};      ///< since the last frame
        float sunk = 0;   ///< how far the lowest part of him lies below his feet: he grows out of the ground
        double shown = 0; ///< seconds since he has come
        float side = 0;   ///< to which he looks: above 0 to the right
        float firstSide = 0;
    };

    void look(double frame);
    void lookAway() { eye_.reset(); } ///< afterwards all may be elsewhere

    /// Nobody right after a cut of the view.
    const std::map<const Component*, Figure>& all() const { return isCut_ ? nobody_ : figures_; }
    /// Whether it is large enough to be noticed, and more than a sliver of it within the picture.
    bool isInPicture(const Area& area) const;
    /// The share of what shows there that lies behind others, a wall, and effects: puffs, a flash, his own light.
    float hiddenShare(const Figure& figure, const Area& area) const;

private:
    struct Shape {
        const Mesh* mesh;
        Figure* figure = nullptr; ///< whose it is; none: scenery, or an effect
        bool isBody = false;      ///< else it is a light or a shadow of his
    };
    /// A round piece of the picture.
    struct Patch {
        Vec2 middle, half;
        float ahead;
    };

    void followShapes();
    Patch patchOf(Vec3 place, Vec2 size) const;
    Patch patchOf(const Mesh& mesh) const;

    std::map<const Component*, Figure> figures_;
    const std::map<const Component*, Figure> nobody_;
    std::vector<Shape> shapes_; ///< all that show, in the world's order
    std::optional<Vec3> eye_;   ///< where the camera was
    bool isCut_ = true;
    Mat4 toPicture_{1};
    Vec3 right_{0};
    Vec2 corner_{1}; ///< the upper right one of what shows
    float span_ = 1;
};
