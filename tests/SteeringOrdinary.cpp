#include "Steering.h"
#include "combat/Player.h"
#include "combat/Vehicle.h"
#include "engine/World.h"
#include "engine/physics/Physics.h"
#include "hud/BtnControlGame.h"
#include "hud/GamePanel.h"
#include "stage/LevelManger.h"
#include "stage/VehicleRoad.h"

#include <algorithm>
#include <functional>

// What ordinary thumbs do, where all others are sure of themselves.

double Steering::readsIn() { return chance_.real(0.25F, 0.5F) + scatter(); }

float Steering::scatter() { return chance_.real(-0.1F, 0.1F); }

/// What has asked before he knows.
void Steering::answer(const Ref<SceneObject>& button) {
    const double now = world().clock.realTime();
    if (isOrdinary_ && std::exchange(asked_, button) != button) answersAt_ = now + readsIn();
    if (now >= answersAt_) tap(button);
}

void Steering::willJump(double in, int times, float landing) {
    jumps_ = times;
    isLeaping_ = false;
    jumpAt_ = world().clock.realTime() + in;
    landing_ = landing;
}

/// Where his thumb came down beside the button he tries again.
void Steering::jumpAsMeant(const GamePanel& hud, const Player& hero) {
    const double now = world().clock.realTime();
    const bool isUp = !hero.isGround;
    if (std::exchange(wasUp_, isUp) != isUp) {
        if (isUp && jumps_ > 0) --jumps_;
        if (!isUp && isLeaping_) jumps_ = 0; // too late for the second one
        isLeaping_ = isUp;
    }
    if (jumps_ == 0 || now < std::max(jumpAt_, right_.until)) return;
    if (isUp) jumps_ = 0;
    jumpAt_ = now + chance_.real(0.2F, 0.5F);
    tap(hud.object().get<BtnControlGame>()->btnJump);
}

/// He jumps when he has read a sign, as often twice as once, and speeds up or slows down as he likes.
void Steering::rideBySigns(GamePanel& hud, const Player& hero) {
    const double now = world().clock.realTime();
    SceneObject& vehicle = Vehicle::Instance->object();
    if (!std::exchange(isRiding_, true)) {
        for (const Ref<BoardTriggle>& gap : vehicle.root().allInChildren<BoardTriggle>(true))
            for (const char* name : {"Sign", "Sign0"})
                if (const Ref<SceneObject> sign = gap->object().find(name)) signs_.push_back(sign->position().z);
        std::ranges::sort(signs_, std::greater());
    }
    if (!signs_.empty() && vehicle.position().z >= signs_.back()) {
        signs_.pop_back();
        willJump(readsIn(), chance_.whole(1, 2), 0);
    }
    if (now >= turnAt_) {
        turnAt_ = now + chance_.real(0.3F, 5);
        way_ = chance_.whole(-1, 1);
    }
    way_ ? walk(hud, way_) : lift(left_);
    jumpAsMeant(hud, hero);
    if (jumps_ == 0) strike(hud);
}

/// Outside the rooms he doesn't know what is before him. He jumps once where that looks enough; where it doesn't, he
/// stops and looks for a while, as something may drift near. Where he doesn't get on he turns back and tries again.
void Steering::explore(GamePanel& hud, const Player& hero) {
    constexpr float InSight = 3, Brink = 0.8F, OneJump = 4, Farthest = 12, Depth = 12; // units
    constexpr float Pace = 6, Early = 0.15F;                                           // units a second, seconds
    constexpr double Patience = 0.5;
    constexpr int JumpsInVain = 2;
    const double now = world().clock.realTime();
    const Vec3 here = hero.object().position();
    const auto next = [&](bool isFirm, float way) {
        const auto holds = [&] {
            const Vec3 above = here + Vec3(0, 1, way);
            return world().physics->ray(above, -Up, 1 + Depth, Layers::All, Meets::Solids).has_value();
        };
        while (way < Farthest && holds() != isFirm) way += 0.1F;
        return way;
    };

    jumpAsMeant(hud, hero);
    if (now < detourUntil_) return walk(hud, detour_);
    if (!hero.isGround && here.z > landing_) return lift(left_);
    if (!hero.isGround || jumps_ > 0) return walk(hud, 1);

    const float edge = next(false, 0);
    const bool isNew = !std::exchange(isAtEdge_, edge < InSight);
    if (isAtEdge_) {
        const float beyond = next(true, edge), end = next(false, beyond);
        const bool isWide = beyond - edge > OneJump, hasComeNear = std::exchange(wasWide_, isWide) && !isWide;
        if (isNew)
            looksUntil_ = isWide ? now + chance_.real(1, 6) : chance_.whole(0, 3) ? now : now + 1;
        else if (hasComeNear)
            looksUntil_ = now + readsIn();
        if (now < looksUntil_) return edge < Brink ? lift(left_) : walk(hud, 1);
        const float landing = end < Farthest ? (beyond + end) / 2 : Farthest;
        return willJump(edge / Pace - Early + scatter(), isWide ? 2 : 1, here.z + landing);
    }

    walk(hud, 1);
    if (const float way = here.z + here.y; std::abs(way - stuckAt_) > 1) { // a lift takes him on, too
        stuckAt_ = way;
        stuckSince_ = now;
        inVain_ = 0;
    }
    if (now - stuckSince_ < Patience) return;
    stuckSince_ = now;
    if (++inVain_ <= JumpsInVain) return willJump(0, inVain_, here.z + Farthest);
    detour_ = -1;
    detourUntil_ = now + chance_.real(0.3F, 1.5F);
    hasFailed(here.z);
}

/// Something put him back, or he turned back; where he is locked in that says nothing about the way.
void Steering::hasFailed(float at) {
    constexpr float SamePlace = 5;
    if (LevelManger::Instance->isInAttackRoom) return;
    tries_ = std::abs(std::exchange(failedAt_, at) - at) < SamePlace ? tries_ + 1 : 2;
    mostTries_ = std::max(mostTries_, tries_);
}
