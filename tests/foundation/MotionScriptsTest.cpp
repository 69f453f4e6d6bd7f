#include "Folder.h"
#include "Game.h"

#include "combat/EffectScripts.h"
#include "foundation/MotionScripts.h"
#include "foundation/TweenScripts.h"
#include "stage/SceneryScripts.h"

#include "PlainHero.h"
#include "engine/animation/Animator.h"
#include "engine/effects/Mesh.h"
#include "engine/physics/Collider.h"
#include "foundation/ConstData.h"
#include "stage/CameraManager.h"
#include "stage/LevelManger.h"

namespace {

class MotionScriptsTest : protected Folder, public Game {
protected:
    MotionScriptsTest() : Game({.assets = path}) { thing.hide(); }

    SceneObject& thing = SceneObject::create("thing");
    SceneObject& hero = SceneObject::create("hero");
};

void expectNear(Vec3 is, Vec3 wanted, float tolerance = 1e-3F) {
    EXPECT_LT(glm::distance(is, wanted), tolerance)
        << is.x << " " << is.y << " " << is.z << " instead of " << wanted.x << " " << wanted.y << " " << wanted.z;
}

} // namespace

TEST_F(MotionScriptsTest, PartsMoveTurnAndGrowAnewEachTimeTheyShow) {
    thing.setLocalPosition({0, 1, 0});
    thing.setLocalScale(2);
    DoMoveControl& move = thing.add<DoMoveControl>();
    move.addLocalMoveV3 = {0, 0, 4};
    move.ease = Ease::Linear;
    move.isLoop = true;
    DoRotate& turn = thing.add<DoRotate>();
    turn.RotateV3 = {0, 720, 0};
    turn.ease = Ease::Linear;
    DoScale& grow = thing.add<DoScale>();
    grow.ScaleV3 = Vec3(4);
    grow.isUnscaled = true;
    for (int round = 0; round < 2; ++round) {
        thing.show();
        frames(1);
        run(0.625);
        expectNear(thing.localPosition(), {0, 1, 2.5F}, 0.09F);
        expectNear(thing.localAngles(), {0, 90, 0}, 15);
        world.clock.pause();
        run(1);
        expectNear(thing.localScale(), Vec3(4));
        expectNear(thing.localAngles(), {0, 90, 0}, 15);
        world.clock.resume();
        run(0.875);
        expectNear(thing.localPosition(), {0, 1, 2}, 0.09F);
        thing.hide();
        expectNear(thing.localScale(), Vec3(2));
        expectNear(thing.localAngles(), Vec3(0));
    }
}

TEST_F(MotionScriptsTest, AWaveRunsAheadOfTheHeroAndStopsBeforeTheDoor) {
    LevelManger& level = SceneObject::create("level").add<LevelManger>();
    for (const float z : {-10, 10}) {
        level.doorTFs.push_back(SceneObject::create("door"));
        level.doorTFs.back()->setPosition({0, 0, z});
    }
    DoMoveOnPlayer& wave = thing.add<DoMoveOnPlayer>();
    wave.disPositionV3 = {0, 1, 2};
    wave.addLocalMoveV3 = {0, 0, 20};
    wave.distanceWithDoor = 1.5F;
    wave.isStopMoveOut = true;
    thing.show();
    expectNear(thing.position(), Vec3(0));
    hero.add<PlainHero>();
    for (const float way : {1, -1}) {
        thing.hide();
        hero.lookAlong(Forward * way);
        thing.show();
        expectNear(thing.position(), {0, 1, 2 * way});
        run(2);
        expectNear(thing.position(), {0, 1, 8.5F * way});
    }
}

TEST_F(MotionScriptsTest, AnAnimatorPlaysNowAndThen) {
    write("graphs/Lamp.json", R"({ "states": { "Blink": { "length": 0.5, "loop": true } } })");
    SceneObject& lamp = SceneObject::create("lamp");
    Animator& animator = lamp.add<Animator>();
    animator.graph = AnimatorGraph::load("Lamp");
    DoAnimator& script = thing.add<DoAnimator>();
    script.thisAni = animator;
    script.startTime = 0.5F;
    script.continueTimes = 2;
    script.intervalTime = 1;

    // Half a second of waiting, a second of playing, a second of rest, and again.
    const auto plays = [&] { return lamp.isActive() && animator.isEnabled(); };
    for (const AnimatorShowType type : {AnimatorShowType::INTERVAL_PLAY, AnimatorShowType::INTERVAL_APPEAR}) {
        script.aniShowType = type;
        script.beAlwaysShow = type == AnimatorShowType::INTERVAL_PLAY;
        thing.show();
        run(0.25);
        EXPECT_FALSE(plays());
        EXPECT_EQ(lamp.isActive(), script.beAlwaysShow);
        for (const bool wanted : {true, false, true, false}) {
            run(wanted ? 0.75 : 1);
            EXPECT_EQ(plays(), wanted) << gameTime();
            if (wanted) run(0.25);
        }
        thing.hide();
    }

    script.aniShowType = AnimatorShowType::ALWAYS;
    world.clock.pause();
    thing.show();
    run(0.6);
    EXPECT_TRUE(plays()) << "a wait that begins in a pause runs on real time";
    world.clock.resume();
    run(3);
    EXPECT_TRUE(plays());
}

TEST_F(MotionScriptsTest, BackgroundsFollowTheView) {
    SceneObject& camera = SceneObject::create("camera");
    BgMoveWithPlayer& drive = thing.add<BgMoveWithPlayer>();
    drive.moveType = BgMoveWithPlayer::moveWithType::withCamera;
    drive.BgMoveZ = 0.5F;
    Mesh& clouds = thing.add<Mesh>();
    thing.add<ChangeMaterialOffest>().y = 0.25F;
    thing.add<BgMoveWithCamera>().bgMoveY = 0.5F;
    thing.show();
    run(1);
    EXPECT_NEAR(clouds.textureOffset.y, 0.25F, 1e-3F) << "no hero: its own pace";

    hero.add<PlainHero>();
    camera.add<CameraManager>().SetStopCamera(true);
    const auto walk = [&](float heroZ, Vec3 cameraMove) {
        const Vec2 before = clouds.textureOffset;
        for (int i = 0; i < 50; ++i) {
            hero.setPosition(hero.position() + Vec3(0, 0, heroZ));
            camera.setPosition(camera.position() + cameraMove);
            frames(1);
        }
        return clouds.textureOffset.x - before.x;
    };
    EXPECT_NEAR(walk(0.1F, {0, 0.2F, 0.1F}), 0.5F, 0.03F);
    EXPECT_NEAR(thing.localPosition().y, -5, 0.2F);
    EXPECT_NEAR(walk(0, {0, 0, 0.1F}), 0, 0.03F) << "the hero stands";
    EXPECT_NEAR(walk(-0.1F, {0, 0, -0.1F}), -0.5F, 0.03F);
}

TEST_F(MotionScriptsTest, AnEffectLiesOnTheBoardBelowTheHero) {
    hero.add<PlainHero>();
    hero.setPose({1, 6, 5}, fromAngles({0, 180, 0}));
    SceneObject& board = SceneObject::create("board");
    board.setLayer(ConstData::BoardLayer);
    board.setPosition({0, 3, 0});
    board.add<Collider>().setBox({4, 1, 20});
    WorldPosition& place = thing.add<WorldPosition>();
    place.disPosition = {0, 0.5F, 2};
    thing.show();
    expectNear(thing.position(), {1, 6.5F, 3});
    thing.hide();
    place.beGround = true;
    thing.show();
    frames(1);
    expectNear(thing.position(), {1, 3.5F, 3});
    board.hide();
    frames(1);
    expectNear(thing.position(), {1, 0.5F, 3});
}
