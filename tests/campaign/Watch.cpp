#include "Watch.h"

#include "combat/Player.h"
#include "combat/Practice.h"
#include "enemies/Enemy.h"
#include "engine/EnumNames.h"
#include "engine/World.h"
#include "foundation/UIManager.h"
#include "hud/BtnControlGame.h"
#include "hud/GamePanel.h"
#include "stage/CameraManager.h"
#include "stage/GameManager.h"
#include "stage/LevelManger.h"

#include <fmt/core.h>

namespace {

Player& hero() { return *Player::Instance; }

bool isFree(const Player& hero) {
    return hero.beMove && !hero.isHeld() && hero.isGravity && hero.animator->speed > 0 && hero.animator->isEnabled();
}

bool isSeen(const Player& hero) {
    return std::ranges::all_of(hero.bodyObjs, [](const Ref<SceneObject>& part) { return part->isActive(); });
}

/// Some can't come to him, nor turn to one who stands close behind them.
bool waitsForHim(const Enemy& enemy) {
    if (enemy.isComeIdle || enemy.enemyType == EnemyType::JinBiGuai) return true; // that one only flees
    const bool isFree = enemy.curStateType == EnemyStateType::Move || enemy.curStateType == EnemyStateType::None;
    const float reach = std::max(enemy.attackRadius, enemy.skillRadius);
    return isFree && !enemy.isPlayerDead && !enemy.isPlayerBite &&
           (std::abs(enemy.DistanceToPlayer) > reach || !enemy.judgeAttackDirect());
}

/// What they do between their blows. A ring of flyers takes its time.
bool loiters(std::string_view clip) {
    constexpr std::array Pastimes{"Move", "Back", "Idle", "Fly", "Hurt", "WakeUp", "Prov", "Defense", "Jump"};
    return clip != "FlyAttack" && std::ranges::any_of(Pastimes, [&](const char* one) { return clip.starts_with(one); });
}

struct Question {
    const char* worry;
    bool (*isFine)();
    double patience = 15; ///< seconds that may pass
};

bool hasControls() { return UIManager::mInstance().panelGame->object().get<BtnControlGame>()->btnAttack->isActive(); }
bool isInEvent() { return hero().stateType == PlayerStateType::QTE; }

const Question Questions[] = {
    {"the quick-time event doesn't end", [] { return !isInEvent(); }, 30},
    {"time stands still", [] { return world().clock.scale() == 1; }},
    {"the hero can't act", [] { return isInEvent() || isFree(hero()); }},
    {"the hero can't be seen", [] { return isSeen(hero()); }},
    {"the hero can't be hit", [] { return isInEvent() || hero().CheckCanReceiveAttack(); }},
    {"the view has lost the hero", [] { return CameraManager::Instance->CheckIsOutOfCamera(hero().object()); }},
    {"the controls are gone", [] { return isInEvent() || hasControls(); }},
};

} // namespace

bool Watch::isFighting() {
    return GameManager::Instance->gamestate == GameState::GameRun && Player::Instance && !hero().IsInit &&
           UIManager::mInstance().panelGame;
}

std::string Watch::step(double frame, bool isStanding) {
    constexpr double LongestBreak = 40;
    break_ = isFighting() ? 0 : break_ + frame;
    if (break_ > LongestBreak) return "the fight doesn't go on";
    if (break_ > 0) return "";
    time_ += frame;
    std::string waits = worry(frame);
    if (waits.empty()) waits = whoWaits(world().clock.scale() * frame, isStanding);
    return waits.empty() ? "" : fmt::format("{} at {:.1f}", waits, time_);
}

std::string Watch::worry(double seconds) {
    worries_.resize(std::size(Questions));
    for (std::size_t i = 0; i < worries_.size(); ++i) {
        worries_[i] = Questions[i].isFine() ? 0 : worries_[i] + seconds;
        if (worries_[i] > Questions[i].patience) return Questions[i].worry;
    }
    constexpr double PatienceAtWall = 20;
    const float z = hero().object().position().z;
    const bool isHeld = LevelManger::Instance->LevelEnemys.empty() && std::abs(z - heldAt_) < 1;
    if (!isHeld) heldAt_ = z;
    held_ = isHeld ? held_ + (hero().bePointMoveRight ? seconds : 0) : 0;
    const bool hasWayOn = held_ < PatienceAtWall || world().objects.first<Practice>(); // where nothing follows
    return hasWayOn ? "" : "nothing opens the way";
}

std::string Watch::whoWaits(double seconds, bool isStanding) {
    constexpr double Patience = 15, Arrival = 25, PauseOfBlows = 25;
    std::erase_if(watched_, [](const Watched& one) { return !one.enemy; });
    for (const Ref<Enemy>& enemy : LevelManger::Instance->LevelEnemys) {
        auto found = std::ranges::find(watched_, enemy.get(), [](const Watched& one) { return one.enemy.get(); });
        if (found == watched_.end()) found = watched_.insert(found, {enemy});
        const std::string_view clip = enemy->animator->state().name;
        const Vec3 place = enemy->object().position();
        const bool isNew = clip != std::exchange(found->clip, clip);
        if (isNew) found->course += fmt::format("{} {:.1f}, ", clip, time_);
        const bool isActing = isNew || glm::distance(place, found->place) > 0.3F;
        if (isActing) found->place = place;

        const bool isWaiting = waitsForHim(*enemy);
        found->still = isActing || isWaiting ? 0 : found->still + seconds;
        found->absent = enemy->isBorned ? 0 : found->absent + seconds;
        found->idle = !isStanding || !loiters(clip) || isWaiting ? 0 : found->idle + seconds;
        // A ring of flyers waits for one whom the hero keeps busy.
        const char* const waits = found->still > (clip == "Formation" ? 3 : 1) * Patience ? "stands still"
                                  : found->absent > Arrival                               ? "doesn't arrive"
                                  : found->idle > PauseOfBlows                            ? "doesn't strike"
                                                                                          : nullptr;
        if (!waits) continue;
        constexpr std::size_t Long = 200; // the end of what it did
        const std::string& course = found->course;
        return fmt::format("a {} {} after {}", nameOf(enemy->enemyType), waits,
                           course.substr(course.size() - std::min(course.size(), Long)));
    }
    return "";
}
