#pragma once
#include "engine/Component.h"
#include "engine/FieldList.h"

#include <memory>

/// Gives weight to an object with a solid collider: it falls, tips over edges and rests on the ground. It keeps to the
/// stage's plane: up, down and along z, turning only about x. Whoever puts the object elsewhere takes the weight along.
/// Trigger volumes notice it.
class Body final : public Component {
public:
    bool gravity = true; ///< without it the object only goes where it is put

    Body();
    ~Body() override;

    void onPhysicsStep() override;
    void onDisable() override;

private:
    struct Weight;
    std::unique_ptr<Weight> weight_;

    FIELDS(Body, gravity)
};
