#include "Game.h"
#include "enemies/EnemyProjectiles.h"
#include "enemies/EnemyStrikes.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Mover.h"

namespace {

/// Fights with a strength of 10 and counts what it takes.
class Fighter : public RoleBase {
public:
    float taken = 0;
    int hits = 0;

    float GetDamage(float AttackArgument, float Value, bool) override { return 10 * AttackArgument + Value; }
    using RoleBase::ReceiveAttack;
    void ReceiveAttack(AttackParam attackParam, const SpecialAttack&) override {
        taken += attackParam.damage;
        ++hits;
    }
};

/// An attacker at z 10, its target at z 0, and between them what it sends.
class EnemyShotsTest : public Game {
protected:
    EnemyShotsTest() {
        attacker.object().setPosition({0, 0, 10});
        target.object().setLayer(Layers::number("player"));
        target.object().add<Mover>();
        point.AttackArgument = 2;
    }

    /// Something that can be sent; the test sets it up before it is shown.
    template <class Shot>
    Shot& make(Vec3 position) {
        SceneObject& object = SceneObject::create("Shot");
        object.setLayer(Layers::number("Triggle"));
        object.setPosition(position);
        Collider& box = object.add<Collider>();
        box.setTrigger(true);
        box.setMoving(true);
        return object.add<Shot>();
    }

    template <class Shot>
    void launch(Shot& shot) {
        shot.SetInit(attacker, target, point);
    }

    /// The copies of something; the first one is the original.
    int shots(const char* name) {
        int count = -1;
        for (const SceneObject* one : world.objects.roots()) count += one->name.starts_with(name) && one->isActive();
        return count;
    }

    Fighter& attacker = SceneObject::create("Attacker").add<Fighter>();
    Fighter& target = SceneObject::create("Target").add<Fighter>();
    AnimaPoint point;
};

} // namespace

TEST_F(EnemyShotsTest, ABulletFliesAtItsTargetAndHitsOnce) {
    EnemyBullet& bullet = make<EnemyBullet>({0, 1, 10});
    bullet.speed = 10;
    bullet.isStay = true;
    launch(bullet);
    run(0.5);
    EXPECT_EQ(target.hits, 0);
    run(1.5);
    EXPECT_EQ(target.hits, 1);
    EXPECT_EQ(target.taken, 20);
    EXPECT_LT(bullet.object().position().z, -5) << "this one flies on";
}

TEST_F(EnemyShotsTest, ABulletHitsThoughItsShooterIsGone) {
    EnemyBullet& bullet = make<EnemyBullet>({0, 1, 10});
    bullet.speed = 10;
    launch(bullet);
    attacker.object().destroy();
    run(2);
    EXPECT_EQ(target.taken, 20);
    EXPECT_FALSE(bullet.object().isActive());
}

TEST_F(EnemyShotsTest, ALobbedOneComesDownOnTheLaneAndLeavesItsVenomOnAMiss) {
    ParabolaBullet& bullet = make<ParabolaBullet>({-2, 3, 10});
    SceneObject& venom = SceneObject::create("Venom");
    venom.add<EnemyBullet>().isHorizontal = true;
    bullet.venom = venom;
    target.object().setPosition({0, 20, 0}); // out of its way
    bullet.object().setAngles({0, 45, 0});
    launch(bullet);
    run(0.5);
    EXPECT_NEAR(bullet.object().position().y, 7, 0.1);
    run(1.1);
    EXPECT_NEAR(glm::distance(bullet.object().position(), Vec3(0, 0, 12)), 0, 0.01) << "where its line met the lane";
    EXPECT_EQ(shots("Venom"), 0);
    bullet.object().hide();
    frames(1);
    EXPECT_EQ(shots("Venom"), 1);

    ParabolaBullet& second = make<ParabolaBullet>({0, 3, 3});
    second.isTrack = true;
    second.venom = venom;
    target.object().setPosition(Vec3(0));
    launch(second);
    run(1.6);
    EXPECT_EQ(target.hits, 1);
    EXPECT_FALSE(second.object().isActive());
    EXPECT_EQ(shots("Venom"), 1);
}

TEST_F(EnemyShotsTest, VolleysComeInTheirTime) {
    SceneObject& shot = SceneObject::create("Pellet");
    SpawnBullet& emitter = make<SpawnBullet>({0, 1, 10});
    emitter.SpawnObjs = shot;
    emitter._Spawns = {{.WaveNum = 3, .WaveInterval = 0.5F, .SpawnNum = 2}};
    emitter.IntervalTm = 2;
    launch(emitter);
    std::vector<int> seen;
    for (int i = 0; i < 4; ++i, run(0.5)) {
        run(0.04);
        seen.push_back(shots("Pellet"));
        launch(emitter); // too early: the volleys go on
    }
    EXPECT_EQ(seen, (std::vector{2, 4, 6, 6}));
    EXPECT_FALSE(emitter.object().isActive());
}

TEST_F(EnemyShotsTest, AStrikeHitsTheMarkedPlaces) {
    SceneObject& mark = SceneObject::create("Mark");
    SceneObject& strike = SceneObject::create("Strike");
    SpawnRandom& random = make<SpawnRandom>({0, 0, 5});
    random.effectPrefab = mark;
    random.attackPrefab = strike;
    random.delay = 1;
    random.length = 9; // more than there are
    for (int i = 0; i < 3; ++i) {
        random.spawnPoints.push_back(SceneObject::create("Point"));
        random.spawnPoints.back()->setPosition({0, 0, static_cast<float>(i)});
    }
    launch(random);
    EXPECT_EQ(shots("Mark"), 3);
    run(0.9);
    EXPECT_EQ(shots("Strike"), 0);
    run(0.2);
    EXPECT_EQ(shots("Strike"), 3);
    EXPECT_FALSE(random.object().isActive());
}
