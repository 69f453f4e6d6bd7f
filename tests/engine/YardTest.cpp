#include "Game.h"

#include "engine/canvas/Interface.h"
#include "engine/canvas/Slider.h"
#include "engine/input/Input.h"

/// The yard is played here as a player plays it.
class YardTest : public Game {
protected:
    SceneObject* hero = nullptr;

    void SetUp() override {
        world.scenes.load("Yard");
        run(0.5);
        hero = world.objects.find("Hero").get();
    }
    SceneObject& widget(const std::string& name) { return *world.objects.find("Canvas/" + name); }
    void hold(const std::string& control) {
        world.input->touch(0, world.interface->toScreen(widget(control).position()));
    }
};

TEST_F(YardTest, TheBodyWalksUpTheStepsToTheWall) {
    EXPECT_NEAR(hero->position().y, 0, 0.1);
    hold("Right");
    double highest = 0;
    for (int i = 0; i < 600; ++i) {
        // Over the box and past the steam in jumps.
        const bool jumps = hero->position().z < 4 && i % 20 < 10;
        jumps ? world.input->press(Key::Space) : world.input->release(Key::Space);
        frames(1);
        highest = std::max<double>(highest, hero->position().y);
    }
    EXPECT_GT(highest, 1.5);
    EXPECT_NEAR(hero->position().y, 1, 0.1);
    EXPECT_NEAR(hero->position().z, 11.3 - 0.3 - 0.4, 0.1);
    EXPECT_TRUE(hero->facesRight());
}

TEST_F(YardTest, TheSteamHitsWhoeverStandsInIt) {
    const Slider& life = *widget("Panel/Life").get<Slider>();
    hero->setPosition({0, 0.1F, 2.8F});
    frames(1);
    EXPECT_EQ(life.value(), life.max());
    run(2.5);
    EXPECT_EQ(life.value(), life.max() - 1);
    EXPECT_LT(hero->position().z, 2) << "thrown back";
}

TEST_F(YardTest, ATapOnTheWeatherChangesTheSky) {
    hold("Panel/Weather/Night");
    frames(1);
    world.input->lift(0);
    frames(2);
    EXPECT_TRUE(world.objects.find("Skies/Night"));
    EXPECT_FALSE(world.objects.find("Skies/Clear"));
}
