#include "Game.h"

#include "combat/RoleBase.h"
#include "combat/ShowSkillEffect.h"

namespace {

/// A fighter whose clip stands where the test puts it.
class Fighter : public RoleBase {
public:
    bool isPlaying = true;
    bool isNameWithCurStateStype() override { return isPlaying; }
};

class NormalSkillTest : public Game {
protected:
    Fighter& fighter = SceneObject::create("Fighter").add<Fighter>();
    SceneObject& object = SceneObject::create("Skill", &fighter.object());
    NormalSkill& skill = object.add<NormalSkill>();

    SceneObject& step(float start, float end, bool isAutoHide = true) {
        SceneObject& made = SceneObject::create("Step", &object);
        made.hide();
        skill.SkillSteps.push_back({made, start, end, isAutoHide});
        return made;
    }
    void playTo(double time) {
        fighter.animaInfo.time = time;
        frames(1);
    }
};

} // namespace

TEST_F(NormalSkillTest, StepsFollowTheClip) {
    const SceneObject &first = step(0.2F, 0.5F), &second = step(0.2F, 0.8F), &last = step(0.4F, 0.6F);
    playTo(0.1);
    EXPECT_FALSE(first.isActive());
    playTo(0.25);
    EXPECT_TRUE(first.isActive());
    EXPECT_FALSE(second.isActive()) << "one a frame";
    fighter.isPlaying = false;
    playTo(0.45);
    EXPECT_FALSE(second.isActive()) << "another clip plays";
    fighter.isPlaying = true;
    playTo(0.45);
    playTo(0.45);
    EXPECT_TRUE(second.isActive() && last.isActive());
    playTo(0.7);
    EXPECT_FALSE(first.isActive() || last.isActive());
    EXPECT_TRUE(object.isActive()) << "waits for the second step";
    playTo(0.85);
    EXPECT_FALSE(object.isActive());

    object.show();
    playTo(0.25);
    EXPECT_TRUE(first.isActive()) << "begins anew";
}

TEST_F(NormalSkillTest, ShortStepsLastForAPhysicsStep) {
    const SceneObject& hit = step(0, 0.1F);
    step(0.9F, 1);
    fighter.animaInfo.time = 0;
    frames(1, 0.02);
    fighter.animaInfo.time = 0.5;
    frames(4, 0.004);
    EXPECT_TRUE(hit.isActive());
    frames(2, 0.004);
    EXPECT_FALSE(hit.isActive());
}

TEST_F(NormalSkillTest, AnEffectThatTheSkillLeavesOnHidesItselfEachTime) {
    SceneObject& effect = step(0, 0.1F, false);
    effect.add<ShowSkillEffect>().curFireTime = 0.3F;
    for (int time = 0; time < 2; ++time) {
        object.show();
        playTo(0.5);
        run(0.2);
        EXPECT_TRUE(effect.isActive()) << time;
        run(0.2);
        EXPECT_FALSE(effect.isActive()) << time;
    }
}
