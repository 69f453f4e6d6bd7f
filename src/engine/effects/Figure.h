#pragma once
#include "engine/Component.h"
#include "engine/FieldList.h"

#include <string>

/// A flat figure moved by bones, as on the title. Knows which one it is and what it does; this build has none to draw.
class Figure final : public Component {
public:
    std::string figure;
    std::string animation;
    bool loop = true;
    bool inRealTime = true;
    float scale = 1;
    float speed = 1;

    FIELDS(Figure, figure, animation, loop, inRealTime, scale, speed)
};
