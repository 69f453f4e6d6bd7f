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
    std::function<void(SceneObject&)> entered;

protected:
    void onTriggerEnter(SceneObject& other) override {
        met += "+" + other.name;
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
        made.setCapsule(0.3F, 1.8F, {0, 0.9F, 0});
        return made;
    }
    Witness& witness(Component& on) { return on.object().add<Witness>(); }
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
    zone.setEnabled(false);
    frames(2);
    zone.setEnabled(true);
    EXPECT_EQ(atZone.met, "+hero");
    frames(1);
    EXPECT_EQ(atZone.met, "+hero+hero");
    zone.object().hide();
    zone.object().show();
    frames(1);
    EXPECT_EQ(atZone.met, "+hero+hero+hero");
    hero.object().setPosition({0, 0, 5});
    frames(1);
    EXPECT_EQ(atZone.met, "+hero+hero+hero-hero");
    EXPECT_EQ(atHero.met, "+zone+zone+zone-zone");
}
