#include "Presses.h"

#include "combat/AttackParam.h"
#include "combat/Player.h"
#include "engine/Lists.h"
#include "engine/Log.h"
#include "engine/World.h"
#include "engine/input/Input.h"
#include "foundation/UIManager.h"
#include "hud/GamePanel.h"
#include "hud/KeyFinger.h"
#include "platform/Options.h"
#include "progress/DataManager.h"

#include <optional>
#include <stdexcept>

#include <fmt/core.h>

namespace {

using Clips = std::vector<std::string_view>;

constexpr int TooSoon = 9; ///< frames: 0.2 seconds, less one
constexpr int Gate = 6;    ///< frames after a tap in which the other buttons hear of none

/// Each has its one step of physics, so that whatever is repeated passes as before.
void frames(int count) {
    for (int i = 0; i < count; ++i) world().step(Clock::PhysicsStep);
}

/// Tells how many frames it took.
template <class IsSo>
int waitFor(IsSo isSo) {
    constexpr int Patience = 500;
    for (int i = 0; i < Patience; ++i) {
        if (isSo()) return i;
        frames(1);
    }
    throw std::runtime_error("a hero never does what he shall, or for ever");
}

GamePanel& display() { return *UIManager::mInstance().panelGame; }
Player& hero() { return *Player::Instance; }
bool plays(const Clips& clips) { return contains(clips, hero().animator->state().name); }
bool stands() { return plays({"Move"}) && hero().isGround && hero().beMove; }

/// A finger comes down on the control that a key stands for.
void touch(Key key) {
    for (const Ref<KeyFinger>& one : world().objects.all<KeyFinger>())
        if (const auto place = contains(one->keys, key) ? one->Place() : std::nullopt)
            return world().input->touch(0, *place);
}

void press(Key key) {
    touch(key);
    frames(1);
    world().input->lift(0);
    frames(1);
}

// ---------------------------------------------------------------- what is pressed

struct Control {
    const char* name;
    Key key;
    Clips clips; ///< he begins one of these; without any the fight halts
};

const Clips Blows{"Attack0",     "Attack1",     "Attack2",     "Attack3",    "JumpAttack0",
                  "JumpAttack1", "JumpAttack2", "JumpAttack3", "JumpAttack4"};
const Clips SecondSkill{"Skill1", "Skill1Pre"}, PetSkills{"Skill3", "Skill4", "Skill5", "Skill6"};

const Control Controls[] = {
    {"a blow", Key::J, Blows},
    {"a jump", Key::Space, {"JumpUp1", "JumpUp2"}},
    {"a roll", Key::K, {"RushAttack"}},
    {"the first skill", Key::U, {"Skill0"}},
    {"the second skill", Key::I, SecondSkill},
    {"the pet's skill", Key::O, PetSkills},
    {"a change of heroes", Key::Q, {"ComeIn"}},
    {"a pause", Key::P, {}},
};

// ---------------------------------------------------------------- what he is doing then

struct Move {
    const char* name;
    Clips clips;
    void (*begin)(); ///< repeated until he plays one of them
};

void strike() {
    if (!hero().willAttack && !hero().willJumpAttack) press(Key::J);
}

void strikeInAir() {
    if (stands()) press(Key::Space);
    if (hero().IsCanJumpAttack()) strike();
}

void hurt(HurtType how, const SpecialAttack& hold = {}) {
    AttackParam blow;
    blow.damage = 1;
    blow.hurtType = how;
    if (stands()) hero().ReceiveAttack(blow, hold);
}

void throwOff() {
    static Ref<SceneObject> jaws;
    if (!jaws) jaws = SceneObject::create("Jaws");
    jaws->setPosition(hero().object().position());
    hurt(HurtType::None, {.type = SpecialType::BeBitten, .continueTm = 5, .specialObj = jaws, .maxClickNum = 3});
    if (plays({"Struggle"}) && !hero().tr) hero().SpawnTimeReduce();
    press(Key::J);
}

const Move Moves[] = {
    {"a roll", {"RushAttack"}, [] { press(Key::K); }},
    {"the first blow", {"Attack0"}, strike},
    {"the second blow", {"Attack1"}, strike},
    {"the third blow", {"Attack2"}, strike},
    {"the last blow", {"Attack3"}, strike},
    {"a jump", {"JumpUp1"}, [] { press(Key::Space); }},
    {"a second jump", {"JumpUp2"}, [] { press(Key::Space); }},
    {"the first blow in the air", {"JumpAttack0"}, strikeInAir},
    {"the second blow in the air", {"JumpAttack1"}, strikeInAir},
    {"a dive, or the third blow in the air", {"JumpAttack2"}, strikeInAir},
    {"the first skill", {"Skill0"}, [] { press(Key::U); }},
    {"the second skill", SecondSkill, [] { press(Key::I); }},
    {"the pet's skill", PetSkills, [] { press(Key::O); }},
    {"a flinch", {"Hurt1"}, [] { hurt(HurtType::NormalHurt); }},
    {"getting up", {"WakeUp"}, [] { hurt(HurtType::FlyHurt); }},
    {"throwing off who bites him", {"StruggleDivorce"}, throwOff},
    {"his entrance", {"ComeIn"}, [] { press(Key::Q); }},
};

// ---------------------------------------------------------------- the trials

void coolDown() {
    GamePanel& buttons = display();
    buttons.skillCD = buttons.skillPetCD = {};
    buttons.curRollTime = buttons.changeCd = 0;
}

/// The hero of this number stands there as if he had never done anything.
void rest(int number) {
    constexpr int Rest = 60; // until a blow would begin a new chain
    waitFor([] {
        if (display().IsHalted()) display().OnClickPauseContinue();
        return stands() && !display().willPause; // which comes as a skill ends
    });
    coolDown();
    if (hero().GetRoleID() != number) {
        press(Key::Q);
        return rest(number);
    }
    frames(Rest);
    hero().object().setPosition({0, 0, 0});
    hero().curHp = hero().HP;
}

void begin(const Move& move) {
    waitFor([&] {
        if (!plays(move.clips)) move.begin();
        for (int i = 0; i < Gate && !plays(move.clips); ++i) frames(1);
        return plays(move.clips);
    });
    coolDown();
}

/// The frames from a press until he acts; none when he doesn't.
std::optional<int> press(const Control& control) {
    constexpr int Longest = 13;
    StateInfo before = hero().animator->state();
    touch(control.key);
    for (int delay = 0; delay < Longest; ++delay) {
        frames(1);
        world().input->lift(0);
        const StateInfo now = hero().animator->state();
        const bool isNew = now.name != before.name || now.time < before.time;
        if (control.clips.empty() ? display().IsHalted() : isNew && plays(control.clips)) return delay;
        before = now;
    }
    return {};
}

void tryPress(int number, const Control& control, const Move& move, int usual) {
    const auto goTo = [&](int frame) {
        rest(number);
        begin(move);
        frames(frame);
    };
    const auto pressAt = [&](int frame) {
        goTo(frame);
        return press(control);
    };
    goTo(0);
    const int end = waitFor(stands) + TooSoon;
    bool wasLost = false;
    for (int frame = control.key == Key::J ? 0 : Gate; frame < end; frame += TooSoon) {
        const std::optional<int> delay = pressAt(frame);
        if (!std::exchange(wasLost, !delay) || !delay) continue;
        const int first = frame + *delay - usual; // pressed then, it comes at once
        if (!pressAt(first - TooSoon))
            Log::fault("hero {}: {} is lost when it is pressed {:.2f} s after the beginning of {}", number,
                       control.name, (first - TooSoon) * Clock::PhysicsStep, move.name);
    }
}

void tryHero(int number) {
    for (const Control& control : Controls) {
        rest(number);
        const std::optional<int> usual = press(control);
        if (!usual) throw std::runtime_error(fmt::format("{} never comes", control.name));
        for (const Move& move : Moves) tryPress(number, control, move, *usual);
    }
}

/// The field's own keys aren't played by a finger.
void call(Key key) {
    world().input->press(key);
    frames(1);
    world().input->release(key);
    frames(1);
}

} // namespace

void tryPresses() {
    constexpr int Heroes = 5, AllSkills = 3; // stars
    for (int number = 0; number < Heroes; ++number) {
        World world({.assets = findAssets()});
        world.scenes.load("Practice");
        waitFor([] { return Player::Instance && stands(); });
        DataManager& data = *DataManager::Instance;
        for (SavePlayer& one : data._savePlayers) one.stageI = AllSkills;
        data.curPlayerArray[1] = (number + 1) % Heroes;
        for (int i = 0; i <= number; ++i) call(Key::M); // another pet with each
        for (int i = 0; i < number; ++i) call(Key::N);
        display().UpdateDisplay();
        tryHero(number);
    }
}
