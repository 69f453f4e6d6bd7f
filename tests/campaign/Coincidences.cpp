#include "Coincidences.h"

#include "combat/AttackParam.h"
#include "combat/Player.h"
#include "enemies/Boss.h"
#include "engine/EnumNames.h"
#include "engine/World.h"
#include "foundation/UIManager.h"
#include "hud/BtnControlGame.h"
#include "hud/GamePanel.h"
#include "progress/Payment.h"
#include "stage/GameManager.h"
#include "stage/LevelManger.h"

#include <fmt/core.h>

namespace {

Player& hero() { return *Player::Instance; }
GamePanel& display() { return *UIManager::mInstance().panelGame; }
LevelManger& stage() { return *LevelManger::Instance; }

// ---------------------------------------------------------------- what can happen

constexpr Vec3 Push{0, 8, 12};
constexpr float Deadly = 1e9F;

void hitHero(AttackParam hit) {
    hit.buffLevel = 1;
    hero().ReceiveAttack(hit, {});
}

void seizeHero(SpecialType hold, const Ref<SceneObject>& holder = {}) {
    hero().ReceiveAttack({}, {.type = hold, .continueTm = 3, .specialObj = holder, .maxClickNum = 10});
}

void hitEnemy(Enemy& enemy, AttackParam hit) { enemy.ReceiveAttack(hit, {}); }

/// Takes its life down to what a list of shares asks for next.
void weaken(Enemy& enemy, const std::vector<float>& shares, int next) {
    if (next < std::ssize(shares)) enemy.curHp = std::min(enemy.curHp, enemy.HP * shares[next]);
}

void growAngry(Enemy& enemy) {
    if (const auto* boss = dynamic_cast<Boss*>(&enemy)) weaken(enemy, boss->angerHpLevels, boss->angerHpIndex);
}

const BtnControlGame& buttons() { return *display().object().get<BtnControlGame>(); }

/// Only what the player can see.
void press(const SceneObject& button, void (GamePanel::*pressed)()) {
    if (button.isActive()) (display().*pressed)();
}

void pressSkill(int i) {
    display().skillCD.fill(0);
    display().skillPetCD.fill(0);
    if (buttons().btnSkill.at(i)->isActive()) display().OnClickSkill(i);
}

void roll() {
    display().curRollTime = 0;
    press(*buttons().btnRoll, &GamePanel::OnclickRoll);
}

void useFatalSkill() {
    stage().CurDodgeRate = LevelManger::MaxDodgeNum;
    press(*buttons().btnKO, &GamePanel::OnClickKO);
}

void changeHeroes() {
    display().changeCd = 0;
    press(*buttons().btnSwitch.at(0), &GamePanel::OnClickSwitchRole);
}

/// As stories do, once, and not while the player looks at a page.
void lendHero() {
    constexpr int Lent = 2;
    if (!stage().isUseAppointRole && world().clock.pauses() == 0) display().ChangePlayer(Lent);
}

void leaveWindow() {
    world().setPaused(true);
    world().setPaused(false);
}

/// Not often, or nobody would see its end.
void leaveStage() {
    constexpr float NotBefore = 60;
    if (stage().curLevelUsedTm > NotBefore && world().random.whole(0, 4) == 0) display().OnClickExitSure();
}

void burnToDeath() {
    if (hero().IsAlive()) hero().LoseLife(Deadly);
}

/// Nobody does that to a rider.
void pullHero(Enemy& enemy) {
    if (stage().curGameMode == GameMode::Attack) hero().SetAdsorption(true, enemy.object());
}

struct Event {
    const char* name;
    void (*happen)(Enemy&); ///< with some enemy, mostly a boss if there is one
};

const Event Events[] = {
    {"the hero is hit", [](Enemy&) { hitHero({.damage = 1, .force = Push, .hurtType = HurtType::NormalHurt}); }},
    {"he is thrown", [](Enemy&) { hitHero({.damage = 1, .force = Push, .hurtType = HurtType::FlyHurt}); }},
    {"he burns", [](Enemy&) { hitHero({.attackbuff = AttackBuff::AttackFire}); }},
    {"he is stunned", [](Enemy&) { seizeHero(SpecialType::Stun); }},
    {"he is iced", [](Enemy&) { seizeHero(SpecialType::Ice); }},
    {"he is bitten", [](Enemy& one) { seizeHero(SpecialType::BeBitten, one.object()); }},
    {"he is pulled", pullHero},
    {"he dies", [](Enemy&) { hitHero({.damage = Deadly, .hurtType = HurtType::NormalHurt}); }},
    {"he burns to death", [](Enemy&) { burnToDeath(); }},
    {"he jumps", [](Enemy&) { press(*buttons().btnJump, &GamePanel::OnClickJump); }},
    {"he rolls", [](Enemy&) { roll(); }},
    {"his first skill", [](Enemy&) { pressSkill(0); }},
    {"his second skill", [](Enemy&) { pressSkill(1); }},
    {"his pet's skill", [](Enemy&) { pressSkill(2); }},
    {"his fatal skill", [](Enemy&) { useFatalSkill(); }},
    {"his partner takes over", [](Enemy&) { changeHeroes(); }},
    {"another hero is lent", [](Enemy&) { lendHero(); }},
    {"an enemy is hit",
     [](Enemy& one) { hitEnemy(one, {.damage = 1, .force = Push, .hurtType = HurtType::NormalHurt}); }},
    {"it is thrown", [](Enemy& one) { hitEnemy(one, {.damage = 1, .force = Push, .hurtType = HurtType::FlyHurt}); }},
    {"it is iced", [](Enemy& one) { hitEnemy(one, {.damage = 1, .attackbuff = AttackBuff::AttackIce}); }},
    {"it is stunned", [](Enemy& one) { hitEnemy(one, {.damage = 1, .attackbuff = AttackBuff::Dizziness}); }},
    {"it dies", [](Enemy& one) { hitEnemy(one, {.damage = Deadly, .hurtType = HurtType::FlyHurt}); }},
    {"it falls off the road", [](Enemy& one) { one.object().setPosition(one.object().position() - Up * 100.0F); }},
    {"it strikes", [](Enemy& one) { one.curAttackCD = 0; }},
    {"it uses a skill", [](Enemy& one) { one.curSkillCD = 0; }},
    {"it is due for a quick-time event", [](Enemy& one) { weaken(one, one.qteHpLevels, one.hpIndex); }},
    {"it grows angry", growAngry},
    {"all enemies fear", [](Enemy&) { stage().SetEnemyFear(); }},
    {"all enemies taunt", [](Enemy&) { stage().SetEnemyProvocative(); }},
    {"the player pauses", [](Enemy&) { press(*buttons().btnPause, &GamePanel::OnClickPause); }},
    {"the window is left", [](Enemy&) { leaveWindow(); }},
    {"the stage is left", [](Enemy&) { leaveStage(); }},
};
constexpr int EventCount = std::size(Events);
constexpr double LongRest = 35; ///< seconds in which he only stands there

} // namespace

std::string Coincidences::step(double frame) {
    if (Watch::isFighting()) {
        time_ += frame;
        if (time_ >= nextAt_) letMeet();
    }
    if (isStanding() && Watch::isFighting() && hero().IsAlive()) hero().curHp = hero().HP;
    const std::string waits = watch_.step(frame, isStanding());
    return waits.empty() ? "" : waits + past();
}

std::string Coincidences::past() const {
    std::string text;
    for (const std::string& one : past_) text += "\n    " + one;
    return text;
}

void Coincidences::letMeet() {
    constexpr std::size_t Remembered = 8;
    std::vector<Ref<Enemy>> enemies = stage().LevelEnemys;
    std::erase_if(enemies, [](const Ref<Enemy>& one) { return !one->isBorned; });
    nextAt_ = time_ + 0.5;
    if (enemies.empty()) return;
    Ref<Enemy> enemy = enemies[chance_.whole(0, static_cast<int>(enemies.size()) - 1)];
    for (const Ref<Enemy>& one : enemies)
        if (one->roleBaseType == RoleBaseType::Boss && chance_.whole(0, 2)) enemy = one;

    const int event = second_.value_or(chance_.whole(0, EventCount - 1));
    past_.push_back(fmt::format("{:.2f} {} ({}: {}, {})", time_, Events[event].name, nameOf(hero().stateType),
                                nameOf(enemy->enemyType), nameOf(enemy->curStateType)));
    if (past_.size() > Remembered) past_.pop_front();
    if (second_) {
        second_.reset();
        nextAt_ = time_ + chance_.real(2, 12);
        if (chance_.whole(0, 7) == 0) nextAt_ = standsUntil_ = time_ + LongRest;
    } else {
        second_ = chance_.whole(0, EventCount - 1);
        constexpr std::array Apart{0.0F, 0.3F, 1.0F, 4.0F}; // seconds, at most
        nextAt_ = time_ + chance_.real(0, Apart[chance_.whole(0, 3)]);
    }
    Payment::AddItem(ZuanShi, 1000); // he may need a revival
    Events[event].happen(*enemy);
}
