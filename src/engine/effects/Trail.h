#pragma once
#include "engine/effects/Drawable.h"

#include <vector>

/// A ribbon that its object draws behind itself as it moves. Switching it off takes it away at once.
class Trail final : public Drawable {
public:
    float seconds = 0.5F; ///< how long a piece of it lasts, in game time
    float width = 0.3F, endWidth = 0;
    Color color, endColor{1, 1, 1, 0};

    struct Point {
        Vec3 at;
        double born;
    };
    /// From the oldest to the object itself.
    const std::vector<Point>& points() const { return points_; }
    /// 0 at the object, 1 at the end.
    float age(const Point& point) const;

    void onEnable() override;
    void onDisable() override;
    void step();

    FIELDS(Trail, seconds, width, endWidth, color, endColor)

private:
    static constexpr float Spacing = 0.05F;
    std::vector<Point> points_;
};
