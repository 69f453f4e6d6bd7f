#include "Game.h"

#include "combat/EffectScripts.h"
#include "foundation/LifetimeScripts.h"
#include "foundation/ParticleScripts.h"
#include "stage/SceneryScripts.h"

#include "PlainHero.h"
#include "engine/content/Resources.h"
#include "engine/effects/Particles.h"
#include "stage/CameraManager.h"
#include "stage/EnvirmentManager.h"

namespace {

class LifetimeScriptsTest : public Game {
protected:
    SceneObject& effect = SceneObject::create("effect");

    /// An object that is set up before it is first shown.
    template <class T>
    T& hidden(SceneObject& object) {
        object.hide();
        return object.add<T>();
    }

    /// How long the effect shows, when it is shown now; 0 when it doesn't end within 3 s.
    double shownFor() {
        effect.show();
        for (int frame = 0; frame < 150; ++frame) {
            if (!effect.isActive()) return frame / 50.0;
            frames(1);
        }
        effect.hide();
        return 0;
    }
};

} // namespace

TEST_F(LifetimeScriptsTest, EffectsEndInGameTimeOrInRealTime) {
    const struct {
        const char* script;
        std::function<void(SceneObject&)> add;
        double running, paused;
    } cases[] = {
        {"autoDestroy", [](SceneObject& on) { on.add<autoDestroy>().t = 0.5F; }, 0.5, 0},
        {"AutoHide", [](SceneObject& on) { on.add<AutoHide>().life = 0.49F; }, 0.5, 0.5},
        {"ParticleAutoDestroy",
         [](SceneObject& on) {
             Particles& sparks = on.add<Particles>();
             sparks.duration = 0.1F;
             sparks.life = {0.2F, 0.2F};
             on.add<ParticleAutoDestroy>().isOnlyHide = true;
         },
         0.5, 0},
        {"ParticleDelay",
         [](SceneObject& on) {
             Particles& sparks = on.add<Particles>();
             sparks.duration = 0.1F;
             sparks.life = {0.2F, 0.2F};
             on.add<ParticleDelay>().m_delayTime = 0.3F;
             on.add<ParticleAutoDestroy>().isOnlyHide = true;
         },
         0.78, 0},
        {"spent particles alone",
         [](SceneObject& on) {
             on.add<Particles>().duration = 0.1F;
             on.add<ParticleAutoDestroy>();
         },
         0, 0},
    };
    for (const auto& one : cases) {
        effect.hide();
        for (Component* old : effect.components()) old->destroy();
        frames(1);
        one.add(effect);
        for (int round = 0; round < 2; ++round) EXPECT_NEAR(shownFor(), one.running, 0.021) << one.script;
        world.clock.pause();
        EXPECT_NEAR(shownFor(), one.paused, 0.021) << one.script;
        world.clock.resume();
    }
}

TEST_F(LifetimeScriptsTest, APartThatComesLateIsSeenEachTime) {
    SceneObject& part = SceneObject::create("part", &effect);
    hidden<Delay>(part).delayTime = 0.5F;
    part.show();
    for (int round = 0; round < 2; ++round) {
        run(0.4);
        EXPECT_FALSE(part.isActive());
        run(0.2);
        EXPECT_TRUE(part.isActive());
        effect.hide();
        effect.show();
    }
}

TEST_F(LifetimeScriptsTest, GroupsShowOneAFrameInTheirOrder) {
    SceneObject &late = SceneObject::create("late"), &early = SceneObject::create("early");
    hidden<DelayShow>(effect).showObjs = {{{late}, 1}, {{early}, 0.5F}};
    for (int round = 0; round < 2; ++round) {
        effect.show();
        run(0.98);
        EXPECT_FALSE(late.isActive() || early.isActive());
        while (!late.isActive()) frames(1);
        EXPECT_FALSE(early.isActive());
        frames(1);
        EXPECT_TRUE(early.isActive());
        effect.hide();
    }
}

TEST_F(LifetimeScriptsTest, ParticlesFlyOnThroughAPauseButDoNotBeginAgain) {
    Particles& sparks = hidden<Particles>(effect);
    sparks.rate = 0;
    sparks.burst = 5;
    sparks.life = {1.5F, 1.5F};
    effect.add<ParticleIgnoreTimeScale>();
    effect.show();
    run(0.5);
    world.clock.pause();
    run(0.5);
    EXPECT_EQ(sparks.count(), 5U);
    world.clock.resume();
    run(0.4);
    EXPECT_EQ(sparks.count(), 5U);
    run(0.2);
    EXPECT_EQ(sparks.count(), 0U);

    effect.hide();
    effect.show();
    world.clock.pause();
    run(2);
    world.clock.resume();
    run(0.1);
    EXPECT_EQ(sparks.count(), 0U);
}

TEST_F(LifetimeScriptsTest, AnEffectStandsAtTheSideThatItsOwnerFaces) {
    ParticleMirror& mirror = hidden<ParticleMirror>(effect);
    mirror.origanlPt = {0, 1, 2};
    mirror.leftPt = {0, 1, -2};
    mirror.leftAngle = {0, 180, 0};
    effect.show();
    EXPECT_EQ(effect.position(), Vec3(0)) << "nobody there";

    SceneObject& hero = SceneObject::create("hero");
    hero.add<PlainHero>();
    SceneObject& boss = SceneObject::create("boss");
    boss.tag = "Boss";
    boss.setPosition({0, 0, 10});
    const struct {
        bool isBoss;
        float yaw, z, effectYaw;
    } cases[] = {{false, 0, 2, 0}, {false, 90, -2, 180}, {false, 180, -2, 180}, {true, 0, 12, 0}, {true, 180, 8, 180}};
    for (const auto& one : cases) {
        (one.isBoss ? boss : hero).setAngles({0, one.yaw, 0});
        effect.hide();
        mirror.isBoss = one.isBoss;
        effect.show();
        EXPECT_LT(glm::distance(effect.position(), Vec3(0, 1, one.z)), 1e-5F) << one.isBoss << one.yaw;
        EXPECT_NEAR(effect.angles().y, one.effectYaw, 1e-3F);
    }
    hero.setPosition({0, 0, 5});
    mirror.isFollow = true;
    boss.hide();
    frames(1);
    EXPECT_NEAR(effect.position().z, 8, 1e-5F) << "the boss is gone, the effect stays";
}

TEST_F(LifetimeScriptsTest, OnlyTheHeroSlowsTheStage) {
    SceneObject::create("stage").add<EnvirmentManager>();
    Player& hero = SceneObject::create("hero").add<PlainHero>();
    ShowEnvirmentEffect& script = hidden<ShowEnvirmentEffect>(effect);
    EnvirmentEffectConfig& config = script.envirmentConfigs.emplace_back();
    config.envirmentType = EnvirmentEffectType::时间特效;
    config.timeScale = 0.2F;
    config.duration = 1;

    effect.show();
    EXPECT_EQ(world.clock.scale(), 1) << "nobody's effect";
    effect.hide();
    effect.setParent(&hero.object());
    hero.roleBaseType = RoleBaseType::Pet;
    effect.show();
    EXPECT_EQ(world.clock.scale(), 1);
    effect.hide();
    hero.roleBaseType = RoleBaseType::Player;
    effect.show();
    run(0.9);
    EXPECT_FLOAT_EQ(world.clock.scale(), 0.2F);
    run(0.2);
    EXPECT_EQ(world.clock.scale(), 1);
}

/// The shipped effects, as a stage uses them: shown, hidden, and shown again.
TEST_F(LifetimeScriptsTest, EveryEffectPlays) {
    world.resources->object("Start/SoundManager")->copy(Vec3(0));
    SceneObject::create("hero").add<PlainHero>();
    SceneObject::create("camera").add<CameraManager>();
    const std::filesystem::path& root = world.resources->root();
    for (const auto& file : std::filesystem::recursive_directory_iterator(root / "Prefab/Effects")) {
        if (!file.is_regular_file()) continue;
        const Ref<SceneObject> made =
            world.resources->object(file.path().lexically_relative(root).replace_extension().string());
        ASSERT_TRUE(made) << file.path();
        SceneObject& copy = made->copy({});
        run(0.5);
        copy.hide();
        copy.show();
    }
    run(3);
}
