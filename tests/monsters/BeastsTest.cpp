#include "Skirmish.h"
#include "foundation/SoundManager.h"
#include "foundation/UIManager.h"
#include "hud/GamePanel.h"

namespace {

class BeastsTest : public Skirmish {
protected:
    using State = EnemyStateType;

    /// A super elite that has just sunk its teeth into the hero.
    Enemy& biter(const char* kind) {
        Enemy& dog = spawn(kind, 4, {.isElite = true, .enemyCome = EnemyComeAnimation::Attack});
        EXPECT_TRUE(until(60, [&] { return dog.curStateType == State::Bite; })) << nameOf(dog.curStateType);
        return dog;
    }
    static bool isHeld() { return hero().curSpecialType == SpecialType::BeBitten; }
    static bool isTipShown() { return UIManager::mInstance().panelGame->objStruggleTip->isSwitchedOn(); }
};

} // namespace

TEST_F(BeastsTest, ADogBitesOnceASecondAndLetsGo) {
    Enemy& dog = biter("LandCloseEnemy");
    int bites = 0;
    float life = hero().curHp;
    EXPECT_TRUE(until(7, [&] {
        bites += hero().curHp < life;
        life = hero().curHp;
        return dog.curStateType == State::BiteOver;
    }));
    EXPECT_EQ(bites, 5);
    EXPECT_TRUE(until(1, [&] { return dog.curStateType == State::Provocative; }));
    EXPECT_TRUE(until(2, [] { return hero().stateType == PlayerStateType::Move && !isHeld(); }));
}

TEST_F(BeastsTest, TenTapsKnockTheDogOff) {
    Enemy& dog = biter("LandCloseEnemy");
    for (int tap = 0; tap < 10; ++tap) {
        press(Key::J);
        run(0.1);
    }
    EXPECT_TRUE(until(0.5, [&] { return dog.curStateType == State::BiteHurt; }));
    const float z = dog.object().position().z, away = dog.IsLookRight() ? -1 : 1;
    EXPECT_TRUE(until(2, [&] { return dog.curStateType == State::Move; }));
    EXPECT_GT((dog.object().position().z - z) * away, 0.3F);
    EXPECT_FALSE(isTipShown());
}

TEST_F(BeastsTest, WithoutTheDogHeIsFree) {
    biter("LandCloseEnemy").object().hide();
    frames(2);
    EXPECT_FALSE(isTipShown());
    EXPECT_FALSE(hero().tr);
    EXPECT_TRUE(until(2, [] { return hero().stateType == PlayerStateType::Move && !isHeld(); }));
}
