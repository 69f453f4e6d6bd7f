/*
 * Lets an object fall and tip by simulating it alone in a small Bullet world of its own. Each
 * physics step copies the solids nearby into that world, carries over any move made from outside,
 * steps the simulation and writes the resulting pose back to the object. The world lasts from step
 * to step, and with it the body's speed, until the component is disabled, the collider changes
 * size or the conditions for falling no longer hold.
 */
#include "engine/physics/Body.h"

#include "engine/World.h"
#include "engine/physics/Bullet.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

#include <algorithm>

#include <btBulletDynamicsCommon.h>

static const Registered<Body> registeredBody;

namespace {

constexpr float Surroundings = 1; ///< solids this near are looked at

/// A body touches a handful of solids; by itself Bullet sets aside room for thousands.
btDefaultCollisionConstructionInfo fewContacts() {
    btDefaultCollisionConstructionInfo info;
    info.m_defaultMaxPersistentManifoldPoolSize = info.m_defaultMaxCollisionAlgorithmPoolSize = 16;
    return info;
}

/// What Bullet knows of one collider.
struct Solid {
    // A radius of 0 means a box. Otherwise two spheres at the ends of `half` span a capsule, or a
    // ball when `half` is zero.
    explicit Solid(const Shape& itsShape) : shape(&itsShape), outline(itsShape.outline()) {
        if (outline.radius == 0) {
            form = std::make_unique<btBoxShape>(toBullet(outline.half));
        } else {
            const btVector3 ends[] = {toBullet(outline.half), toBullet(-outline.half)};
            const btScalar radii[] = {outline.radius, outline.radius};
            form = std::make_unique<btMultiSphereShape>(ends, radii, 2);
        }
    }
    // A change of measures needs a new Bullet shape, while a change of place or turn only needs a
    // new transform.
    bool fits(const Outline& now) const { return now.half == outline.half && now.radius == outline.radius; }
    bool stands(const Outline& now) const { return now.center == outline.center && now.axes == outline.axes; }

    const Shape* shape;
    Outline outline;
    std::unique_ptr<btCollisionShape> form;
    std::unique_ptr<btCollisionObject> object;
};

} // namespace

/// A small space of the body's own, with copies of the solids around it.
struct Body::Weight {
    enum Group { Falling = 1, Still = 2 };

    explicit Weight(const Shape& shape) : own(shape) {
        btVector3 inertia;
        own.form->calculateLocalInertia(1, inertia);
        // There is no motion state, so the pose is read from the body itself after each step.
        auto made = std::make_unique<btRigidBody>(1, nullptr, own.form.get(), inertia);
        made->setWorldTransform(poseOf(own.outline));
        made->setLinearFactor({0, 1, 1});
        made->setAngularFactor({1, 0, 0});
        body = made.get();
        own.object = std::move(made);
        // The body meets only the still solids, and they meet only it, never each other.
        space.addRigidBody(body, Falling, Still);
    }
    ~Weight() {
        // The space holds plain pointers and is destroyed after `own` and `around`, so everything
        // must leave it before those members go.
        for (const Solid& one : around) space.removeCollisionObject(one.object.get());
        space.removeRigidBody(body);
    }

    void lookAround(const std::vector<Shape*>& solids) {
        const auto isGone = [&](const Solid& one) {
            const auto found = std::ranges::find(solids, one.shape);
            if (found != solids.end() && one.fits((*found)->outline())) return false;
            space.removeCollisionObject(one.object.get());
            // A body at rest may be asleep and would hang in the air once its support is gone.
            body->activate();
            return true;
        };
        std::erase_if(around, isGone);
        for (const Shape* shape : solids) {
            auto known = std::ranges::find_if(around, [&](const Solid& one) { return one.shape == shape; });
            // The comparison is exact, so scenery that hasn't moved costs no update and lets the
            // body sleep.
            if (known != around.end() && known->stands(shape->outline())) continue;
            if (known == around.end()) {
                known = around.emplace(known, *shape);
                known->object = std::make_unique<btCollisionObject>();
                // Bullet keeps this pointer. The shape lives on the heap, so it stays valid when
                // the vector moves its elements.
                known->object->setCollisionShape(known->form.get());
                known->object->setWorldTransform(poseOf(known->outline));
                space.addCollisionObject(known->object.get(), Still, Falling);
            }
            known->outline = shape->outline();
            known->object->setWorldTransform(poseOf(known->outline));
            space.updateSingleAabb(known->object.get());
            body->activate();
        }
    }

    // The order of these members matters: the space uses the four before it and must be built
    // after them and destroyed first.
    btDefaultCollisionConfiguration setup{fewContacts()};
    btCollisionDispatcher dispatcher{&setup};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld space{&dispatcher, &broadphase, &solver, &setup};
    Solid own;
    btRigidBody* body;
    std::vector<Solid> around;
};

Body::Body() = default;
Body::~Body() = default;

void Body::onDisable() { weight_.reset(); }

void Body::onPhysicsStep() {
    const Ref<Collider> collider = object().get<Collider>();
    if (collider) collider->setMoving(true);
    // Dropping the weight also drops its speed, so a later fall starts from rest.
    if (!gravity || !collider || !collider->isRunning() || collider->isTrigger()) return weight_.reset();

    const Outline here = collider->form();
    const auto& solids = world().physics->solidsNear(here.center, here.reach() + Surroundings,
                                                     Physics::solidTo(object().layer()), object());
    if (!weight_ || !weight_->own.fits(here)) weight_ = std::make_unique<Weight>(*collider);
    Weight& weight = *weight_;
    weight.lookAround(solids);
    // `own.outline` holds the pose left by the previous step, so a difference means that something
    // else has moved or turned the object. The body is put there and keeps its speed.
    if (!weight.own.stands(here)) {
        weight.body->setCenterOfMassTransform(poseOf(here));
        weight.body->activate();
    }
    // With 0 substeps Bullet takes exactly one step of the given length, without interpolating.
    weight.space.stepSimulation(static_cast<btScalar>(Clock::PhysicsStep), 0);

    // A sleeping body leaves the object's pose untouched.
    if (weight.body->isActive()) {
        const btTransform& pose = weight.body->getWorldTransform();
        const btVector3& center = pose.getOrigin();
        const btQuaternion turn = pose.getRotation();
        const Quat rotation(turn.w(), turn.x(), turn.y(), turn.z());
        // Bullet turns the body about the collider's center, which need not be the object's
        // origin. The offset is taken in the object's own axes and turned with it: with the center
        // 1 above the origin it is (0, -1, 0), and after a quarter turn about x the origin lies at
        // (0, 0, -1) from the center.
        const Vec3 offset = glm::inverse(object().rotation()) * (object().position() - here.center);
        object().setPose(Vec3(center.x(), center.y(), center.z()) + rotation * offset, rotation);
    }
    // Computed by the collider again rather than taken from Bullet, since rounding would otherwise
    // look like a move from outside at the next step.
    weight.own.outline = collider->form();
}
