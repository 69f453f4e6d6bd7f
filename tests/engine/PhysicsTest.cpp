/*
 * Checks triggers, the capsule mover, rays and a rigid body in a running game world. The fixture's
 * helpers build scene objects with colliders or movers; then the tests compare positions, ray hits
 * or the notes of a Witness. Trigger notes come only when a frame runs, while rays and Mover::move
 * act at once, so the mover and ray tests run no frame at all. Expected places are worked out from
 * the faces of the boxes plus the mover's radius of 0.3 and its skin, a gap of 0.02 that it keeps
 * to solids.
 */
#include "Game.h"

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Mover.h"
#include "engine/physics/Physics.h"

namespace {

/// Notes what its object meets: "+name" for an enter, "-name" for an exit, and how many stays.
class Witness : public Component {
public:
    std::string met;
    int stays = 0;
    // Optional hook, run after the name is noted, so `met` is right even when the hook throws.
    std::function<void(SceneObject&)> entered;

protected:
    void onTriggerEnter(SceneObject& other) override {
        met += "+" + other.name;
        // Calling an empty std::function would throw, and the world would report that as a fault.
        if (entered) entered(other);
    }
    void onTriggerStay(SceneObject&) override { ++stays; }
    void onTriggerExit(SceneObject& other) override { met += "-" + other.name; }
};

class PhysicsTest : public Game {
protected:
    Physics& physics = *world.physics;

    Collider& box(const std::string& name, Vec3 center, Vec3 size, std::string_view layer = "ground") {
        SceneObject& object = SceneObject::create(name);
        object.setPosition(center);
        object.setLayer(Layers::number(layer));
        Collider& made = object.add<Collider>();
        made.setBox(size);
        return made;
    }
    // A box of the trigger layer that reports contact instead of blocking; by default it reaches 1
    // to each side of its center.
    Collider& volume(const std::string& name, Vec3 center, Vec3 size = Vec3(2)) {
        Collider& made = box(name, center, size, "Triggle");
        made.setTrigger(true);
        return made;
    }
    /// Someone 1.8 high whose feet are at `feet`.
    Mover& mover(const std::string& name, Vec3 feet) {
        SceneObject& object = SceneObject::create(name);
        object.setPosition(feet);
        object.setLayer(Layers::number("player"));
        Mover& made = object.add<Mover>();
        // The capsule's center lies 0.9 up, half its height, which puts the object's own position
        // at the feet.
        made.setCapsule(0.3F, 1.8F, {0, 0.9F, 0});
        return made;
    }
    Witness& witness(Component& on) { return on.object().add<Witness>(); }

    /// Walks and falls as the game's figures do; gives where it was at each tenth of a second.
    std::vector<Vec3> walk(Mover& mover, Vec3 speed, double seconds, int framesPerSecond) {
        // Entry k of the path is the place after (k + 1) / 10 seconds: path[9] is at 1.0 s. The
        // frame rate has to be a multiple of ten, and at least ten, for the modulo below to hit
        // whole tenths.
        std::vector<Vec3> path;
        const double frame = 1.0 / framesPerSecond;
        // The added 0.5 keeps rounding in the product from dropping the last frame; 5 s at 30
        // frames make 150 moves and 50 entries.
        for (int i = 1; i <= seconds * framesPerSecond + 0.5; ++i) {
            const float before = speed.y;
            speed.y = mover.isGrounded() && speed.y <= 0 ? 0 : speed.y - 20 * static_cast<float>(frame);
            // Moving by the mean of the old and new fall speed is exact under constant
            // acceleration, so the length of a frame doesn't change the height fallen.
            mover.move(Vec3(speed.x, (speed.y + before) / 2, speed.z) * static_cast<float>(frame));
            if (i % (framesPerSecond / 10) == 0) path.push_back(mover.object().position());
        }
        return path;
    }
    // The top face lies at y = 0, and the ground reaches from z = -50 to 50.
    void ground() { box("ground", {0, -0.5F, 0}, {10, 1, 100}); }
};

} // namespace

// ---------------------------------------------------------------- triggers

TEST_F(PhysicsTest, AVolumeSwitchedOnReportsWhoStandsInItEachTime) {
    ground();
    Mover& hero = mover("hero", {0, 0.02F, 0});
    Collider& zone = volume("zone", {0, 0, 0});
    Witness& atZone = witness(zone);
    Witness& atHero = witness(hero);
    frames(1);
    EXPECT_EQ(atZone.met, "+hero") << "the ground below it is scenery";
    EXPECT_EQ(atHero.met, "+zone");
    // Switching the zone off brings no exit, as the unchanged note below shows, yet switching it
    // on again brings a fresh enter.
    zone.setEnabled(false);
    frames(2);
    zone.setEnabled(true);
    EXPECT_EQ(atZone.met, "+hero");
    frames(1);
    EXPECT_EQ(atZone.met, "+hero+hero");
    // Hidden and shown with no frame between, the zone still forgets who was inside and reports
    // the hero anew.
    zone.object().hide();
    zone.object().show();
    frames(1);
    EXPECT_EQ(atZone.met, "+hero+hero+hero");
    // The zone ends at z = 1, so at z = 5 the hero has really left, and this time both sides hear
    // an exit.
    hero.object().setPosition({0, 0, 5});
    frames(1);
    EXPECT_EQ(atZone.met, "+hero+hero+hero-hero");
    EXPECT_EQ(atHero.met, "+zone+zone+zone-zone");
}

TEST_F(PhysicsTest, MarkedThingsMeetAVolumeAndBothHear) {
    ground();
    Collider& zone = volume("zone", {0, 0, 0});
    Collider& crate = box("crate", {0, 0.5F, 5}, Vec3(1));
    Witness& atZone = witness(zone);
    Witness& atCrate = witness(crate);
    frames(1);
    // Until it is marked as moving, a plain solid is scenery to a volume, like the ground. The
    // mark makes the crate count.
    crate.setMoving(true);
    crate.object().setPosition({0, 0.5F, 0});
    frames(1);
    EXPECT_EQ(atZone.met, "+crate");
    EXPECT_EQ(atCrate.met, "+zone");
    // While it is pushed, a crate is a volume itself.
    crate.setTrigger(true);
    frames(1);
    EXPECT_EQ(atZone.met, "+crate");
    EXPECT_EQ(atCrate.met, "+zone");
    crate.setTrigger(false);
    frames(1);
    EXPECT_EQ(atCrate.met, "+zone") << "turning solid is no parting";
}

TEST_F(PhysicsTest, StaysComeOnceAPhysicsStep) {
    Mover& hero = mover("hero", {0, 0, 0});
    Witness& atZone = witness(volume("zone", {0, 0, 0}));
    frames(1);
    // Physics steps are 0.02 s long whatever the frame rate, so one second holds 50 of them. The
    // tolerance of 1 allows for a step falling just before or after the span.
    for (const int framesPerSecond : {30, 120}) {
        atZone.stays = 0;
        frames(framesPerSecond, 1.0 / framesPerSecond);
        EXPECT_NEAR(atZone.stays, 50, 1) << framesPerSecond;
    }
    atZone.stays = 0;
    // A mover that is switched off gets no more stays, and no exit is told either.
    hero.setEnabled(false);
    frames(5);
    EXPECT_EQ(atZone.stays, 0);
    EXPECT_EQ(atZone.met, "+hero");
}

TEST_F(PhysicsTest, ACallbackMaySwitchOffAndDestroyAnything) {
    Mover& hero = mover("hero", {0, 0, 0});
    Collider& bomb = volume("bomb", {0, 0, 0});
    Collider& other = volume("other", {0, 0, 0});
    Witness& atHero = witness(hero);
    Witness& atBomb = witness(bomb);
    // The bomb is created first and its enter comes first, so by the time the other volume's turn
    // comes it is already hidden and must stay silent.
    witness(other).entered = [](SceneObject&) { ADD_FAILURE() << "it was off by then"; };
    atBomb.entered = [&](SceneObject&) {
        other.object().destroy();
        other.object().hide();
        bomb.object().destroy();
        bomb.object().hide();
        // The throw must cost only this one callback: the hero's own witness still hears "+bomb"
        // in the same frame.
        throw std::runtime_error("bang");
    };
    expectFault("bomb: Witness.onTriggerEnter: bang");
    frames(1);
    EXPECT_EQ(atHero.met, "+bomb");
    frames(1);
    EXPECT_EQ(atHero.met, "+bomb");
    EXPECT_FALSE(world.objects.find("other"));
}

TEST_F(PhysicsTest, OneZoneIsLeftBeforeTheNextIsEntered) {
    // The right zone is created first on purpose. If contacts were simply told in order of
    // creation, its enter would come before the exit from the left one.
    volume("right", {0, 0, 2.5F});
    volume("left", {0, 0, -2.5F});
    Mover& hero = mover("hero", {0, 0, -2.5F});
    Witness& atHero = witness(hero);
    frames(1);
    hero.object().setPosition({0, 0, 2.5F});
    frames(1);
    EXPECT_EQ(atHero.met, "+left-left+right");
}

// ---------------------------------------------------------------- the mover

TEST_F(PhysicsTest, TheMoverTakesTheSamePathAtAnyFrameRate) {
    ground();
    box("step", {0, 0.125F, 4}, {10, 0.25F, 2});
    box("next step", {0, 0.25F, 6}, {10, 0.5F, 2});
    // An angle of 340 is 20 degrees upward; together with its mirror image this makes a roof whose
    // ridge is near z = 10.9.
    box("ramp up", {0, 1.131F, 9}, {10, 0.1F, 4}).object().setAngles({340, 0, 0});
    box("ramp down", {0, 1.131F, 12.76F}, {10, 0.1F, 4}).object().setAngles({20, 0, 0});
    box("slanted wall", {0, 2, 18}, {20, 4, 0.2F}).object().setAngles({0, 30, 0});
    Mover& hero = mover("hero", {0, 2, 0});
    const std::vector<Vec3> path = walk(hero, {0, 0, 4}, 5, 30);
    EXPECT_TRUE(hero.isGrounded());
    const float up = hero.skin();
    // Falling 2 at an acceleration of 20 takes about 0.45 s, so at 0.6 s the hero has landed and
    // rests one skin above the ground.
    EXPECT_NEAR(path[5].y, up, 0.001F) << "fallen to the ground";
    EXPECT_NEAR(path[9].y, 0.25F + up, 0.001F);
    EXPECT_NEAR(path[15].y, 0.5F + up, 0.001F);
    EXPECT_NEAR(path[26].y, 1.87F + up, 0.05F) << "on top of the ramp";
    // 2.7 s at speed 4 make 10.8: climbing must not shorten the way forward.
    EXPECT_NEAR(path[26].z, 10.8F, 0.01F) << "as fast as on the flat";
    EXPECT_NEAR(path[42].y, up, 0.001F);
    EXPECT_LT(path[49].x, -1) << "slid along the wall";

    // walk() asks isGrounded() before its first move. Lifting the hero first lets the second run
    // begin in the air, as the first one did.
    hero.move({0, 0.1F, 0});
    hero.object().setPosition({0, 2, 0});
    const std::vector<Vec3> same = walk(hero, {0, 0, 4}, 5, 120);
    // The tolerance is 1% of the distance from the start, so the early points are held to a much
    // tighter bound than the late ones.
    for (std::size_t i = 0; i < path.size(); ++i)
        EXPECT_LT(glm::distance(path[i], same[i]), 0.01F * glm::distance(path[i], {0, 2, 0})) << i;
}

TEST_F(PhysicsTest, TheMoverStaysOnTheGroundDownStairsAtAnyFrameRate) {
    // Box i is 10 high with its top at -0.2 * i, and covers z from i to i + 1.
    for (int i = 0; i < 10; ++i)
        box("step", {0, -0.2F * static_cast<float>(i) - 5, 0.5F + static_cast<float>(i)}, {10, 10, 1});
    for (const int framesPerSecond : {30, 60, 90, 120, 240}) {
        Mover& hero = mover("hero", {0, 0.02F, 0.5F});
        // A short move down makes it grounded; from then on it only moves level, so following the
        // stairs down is the mover's own work. Heroes of earlier rounds stay about, but movers
        // don't block one another.
        hero.move({0, -0.01F, 0});
        int inTheAir = 0;
        for (int i = 0; i < 2 * framesPerSecond; ++i) {
            hero.move({0, 0, 4.0F / static_cast<float>(framesPerSecond)});
            inTheAir += !hero.isGrounded();
        }
        EXPECT_EQ(inTheAir, 0) << framesPerSecond;
        // Two seconds at speed 4 lead from z = 0.5 to 8.5, onto step 8 with its top at -1.6; the
        // skin of 0.02 gives -1.58.
        EXPECT_NEAR(hero.object().position().y, -1.58F, 0.01F) << framesPerSecond;
    }
}

TEST_F(PhysicsTest, WhatStandsBesideTheMoverDoesNotTakeItsGround) {
    ground();
    SceneObject& ball = SceneObject::create("ball");
    ball.setPosition({0, 0.5F, 10});
    ball.add<Collider>().setBall(0.5F);
    box("leaning wall", {0, 2, 20}, {10, 10, 0.2F}).object().setAngles({20, 0, 0});
    box("steep ramp", {0, 0, 30}, {10, 0.2F, 10}).object().setAngles({310, 0, 0});
    box("left of a gap", {0, 0, 38}, {10, 0.2F, 10}).object().setAngles({50, 0, 0});
    box("right of a gap", {0, 0, 44.5F}, {10, 0.2F, 10}).object().setAngles({310, 0, 0});
    for (const float goal : {10.0F, 20.0F, 30.0F}) {
        Mover& hero = mover("hero", {0, 0.02F, goal - 4});
        // The walk could cover 8 but the obstacle stands about 4 ahead, so the hero ends up
        // pressed against it.
        walk(hero, {0, 0, 4}, 2, 60);
        int inTheAir = 0;
        for (int i = 0; i < 20; ++i) {
            // Every other move pushes on into the obstacle, and a small drop is added only when
            // the ground was lost, so a flickering grounded state would be counted.
            hero.move({0, hero.isGrounded() ? 0 : -0.01F, i % 2 ? 0.05F : 0});
            inTheAir += !hero.isGrounded();
        }
        EXPECT_EQ(inTheAir, 0) << goal;
        EXPECT_NEAR(hero.object().position().y, 0.02F, 0.011F) << goal;
    }
    // Halfway between the centers at 38 and 44.5. Both sides are too steep to stand on alone, but
    // wedged between them the mover has nowhere to fall.
    Mover& held = mover("held", {0, 3, 41.25F});
    walk(held, {0, 0, 0}, 2, 60);
    EXPECT_TRUE(held.isGrounded()) << "between steep sides";
}

TEST_F(PhysicsTest, NoKnockBackGoesThroughAWall) {
    ground();
    box("wall", {0, 2, 3}, {10, 4, 0.2F});
    Mover& hero = mover("hero", {0, 0, 0});
    // One move of 10 jumps far past a wall 0.2 thick, so checking only the end point would miss
    // it. The near face is at 2.9, which leaves the hero at 2.9 - 0.3 - 0.02 = 2.58.
    hero.move({0, 0, 10});
    EXPECT_NEAR(hero.object().position().z, 2.9F - hero.radius() - hero.skin(), 0.001F);
    hero.move({0, 0, -10});
    EXPECT_LT(hero.object().position().z, -7);
}

TEST_F(PhysicsTest, ASolidThatAppearsOverTheMoverLetsItOut) {
    struct Case {
        const char* name;
        Vec3 center, size;
        Vec3 out; ///< from the middle of the ground
    };
    // Radius plus skin: how far from a wall's face the middle of the mover comes to rest.
    const float side = 0.3F + 0.02F;
    for (const Case& one : {
             // This wall spans z from -0.4 to 0.6, so from z = 0 the way back is the shorter one
             // and ends at -0.72.
             Case{"a wall, to the nearer side", {0, 2, 0.1F}, {10, 4, 1}, {0, 0.02F, -0.4F - side}},
             Case{"a low platform, onto it", {0, 0.2F, 0}, {10, 0.4F, 10}, {0, 0.42F, 0}},
             Case{"a thick gate, not into the ground", {0, 3, 0.5F}, {20, 6, 6}, {0, 0.02F, -2.5F - side}},
         }) {
        SceneObject& scene = SceneObject::create(one.name);
        SceneObject& floor = box("floor", {0, -2, 0}, {100, 4, 100}).object();
        Mover& hero = mover("hero", {0, 0.02F, 0});
        Collider& solid = box("solid", one.center, one.size);
        floor.setParent(&scene);
        solid.object().setParent(&scene);
        hero.object().setParent(&scene);
        // A move of zero length is enough to be pushed out.
        hero.move({0, 0, 0});
        EXPECT_LT(glm::distance(hero.object().position(), one.out), 0.01F)
            << one.name << hero.object().position().y << " " << hero.object().position().z;
        // Hides this case's floor, solid and hero together, so they don't touch the next case.
        scene.hide();
    }
    // Walled in on all sides it can still walk.
    box("rock", {0, 0, 0}, {100, 100, 100});
    box("more rock", {0, 0, 0}, {101, 101, 101});
    Mover& hero = mover("hero", {0, 0, 0});
    hero.move({0, 0, 3});
    EXPECT_NEAR(hero.object().position().z, 3, 0.01F);
}

TEST_F(PhysicsTest, OnlyTheSolidsOfOthersStopAMover) {
    ground();
    Mover& hero = mover("hero", {0, 0.02F, 0});
    mover("enemy", {0, 0, 2});
    volume("zone", {0, 0, 4});
    box("own shield", {0, 1, 1}, {1, 2, 0.2F}).object().setParent(&hero.object());
    Collider& shield = box("shield", {0, 1, 6}, {10, 2, 0.2F}, "Shield");
    hero.move({0, 0, 10});
    // Enemy, zone and its own child shield are passed; the far shield's near face at 5.9 less 0.32
    // gives 5.58.
    EXPECT_NEAR(hero.object().position().z, 5.58F, 0.001F);
    // On the Enemy layer the Shield layer no longer blocks, so the full 10 is walked.
    hero.object().setLayer(Layers::number("Enemy"));
    hero.move({0, 0, 10});
    EXPECT_NEAR(hero.object().position().z, 15.58F, 0.001F);
    shield.object().setLayer(Layers::number("ground"));
    hero.setEnabled(false);
    hero.move({0, 0, -3});
    EXPECT_NEAR(hero.object().position().z, 15.58F, 0.001F) << "switched off it stays";
    hero.setEnabled(true);
    hero.move({0, 0, -20});
    // Now on the ground layer, the shield stops it from behind: its far face at 6.1 plus 0.32.
    EXPECT_NEAR(hero.object().position().z, 6.42F, 0.001F);
}

// ---------------------------------------------------------------- rays

TEST_F(PhysicsTest, RaysMeetWhatStandsOnTheirLayers) {
    ground();
    box("near", {0, 1, 3}, Vec3(2));
    box("far", {0, 1, 8}, Vec3(2), "board");
    volume("zone", {0, 1, 5}, Vec3(1));
    SceneObject& ball = SceneObject::create("ball");
    ball.setPosition({0, 1, 11});
    ball.setLocalScale(2);
    ball.add<Collider>().setBall(0.5F);
    const Vec3 eye{0, 1, 0};

    // The direction's length of 5 must not scale the result: the near box has its face at z = 2,
    // so the distance is 2.
    const auto hit = physics.ray(eye, Forward * 5.0F);
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->object->name, "near");
    EXPECT_NEAR(hit->distance, 2, 1e-4F);
    EXPECT_LT(glm::distance(hit->point, {0, 1, 2}), 1e-4F);
    EXPECT_LT(glm::distance(hit->normal, {0, 0, -1}), 1e-4F);
    EXPECT_FALSE(physics.ray(eye, Forward, 1.9F));
    // A direction of zero length finds nothing instead of failing.
    EXPECT_FALSE(physics.ray(eye, Vec3(0)));
    EXPECT_EQ(physics.ray(eye, Forward, 100, Layers::mask("board"))->object->name, "far");

    std::string order;
    for (const RayHit& one : physics.rays(eye, Forward)) order += one.object->name + " ";
    // Sorted by distance to the faces: 2, 4.5, 7 and 10. The ball's radius is 0.5 * 2 = 1, which
    // puts its front at 10.
    EXPECT_EQ(order, "near zone far ball ");
    mover("hero", {0, 0, 0.5F});
    EXPECT_EQ(physics.ray(eye, Forward)->object->name, "hero");
    order.clear();
    // Meets::Solids leaves out both the trigger zone and the hero's mover, though the hero is the
    // nearest of all.
    for (const RayHit& one : physics.rays(eye, Forward, 100, Layers::All, Meets::Solids))
        order += one.object->name + " ";
    EXPECT_EQ(order, "near far ball ");
    world.objects.find("hero")->hide();
    EXPECT_NEAR(physics.ray({0, 1, 9.5F}, Forward)->distance, 0.5F, 1e-3F) << "a ball is round and scales";

    // Out of what it starts in, and where things are at this very moment.
    EXPECT_EQ(physics.ray({0, 1, 3}, Forward)->object->name, "zone");
    // No frame runs between the move and the ray, so rays must look up current places themselves.
    world.objects.find("far")->setPosition({0, 1, -8});
    EXPECT_EQ(physics.ray(eye, -Forward)->object->name, "far");
    EXPECT_EQ(physics.ray({0, 0, -3}, -Up, 0.1F)->object->name, "ground") << "feet on the ground find it";
}

// ---------------------------------------------------------------- the rigid body

TEST_F(PhysicsTest, TheBodyFallsRestsAndTipsOverAnEdge) {
    box("ground", {0, -0.5F, 0}, {10, 1, 20});
    Collider& cart = box("cart", {0, 2, 0}, {2, 1, 4}, "Vehicle");
    Body& body = cart.object().add<Body>();
    SceneObject& object = cart.object();
    run(3);
    // Half the cart's height above the ground's top at 0.
    EXPECT_NEAR(object.position().y, 0.5F, 0.02F);
    const Vec3 rest = object.position();
    run(1);
    EXPECT_LT(glm::distance(object.position(), rest), 0.001F);

    object.setPosition({0, 3, 2});
    body.gravity = false;
    run(1);
    // Compared exactly: after being placed, a body without gravity keeps no speed from before.
    EXPECT_EQ(object.position(), Vec3(0, 3, 2));
    body.gravity = true;
    // The ground ends at z = 10. The cart's middle is 1 beyond it and only its tail, from 9 to 10,
    // is above ground, so it has to tip nose down.
    object.setPosition({0, 0.6F, 11});
    run(0.5);
    EXPECT_LT(object.forward().y, -0.1F) << "its nose is over the edge";
    EXPECT_EQ(object.position().x, 0);
}
