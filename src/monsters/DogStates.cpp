#include "monsters/DogStates.h"

#include "combat/Player.h"
#include "engine/World.h"
#include "foundation/ResourcePool.h"
#include "foundation/SoundManager.h"
#include "foundation/UIManager.h"
#include "hud/GamePanel.h"
#include "stage/LevelManger.h"

static const RegisteredBehaviour<SkillDog, FindTargetDog, GuideDog, BiteDog, BiteHurtDog, BiteOverDog>
    registeredDogStates;

// ---- to the hero

void SkillDog::AfterSkill() {
    if (!self().isFlutter) return SkillNormalEnemy::AfterSkill();
    self().ChangeState(State::FindTarget);
    self().Mark(self().isFindTarget, {State::FindTarget, State::MoveToSpring, State::Guide});
}

void FindTargetDog::Enter(const StateInfo&) {
    constexpr float PastHim = 0.2F;
    targetPos = Player::Instance->object().position();
    targetPos.z += targetPos.z > body().position().z ? PastHim : -PastHim;
    self().Rotate({0, 0, targetPos.z - body().position().z});
}

void FindTargetDog::Frame(const StateInfo&) {
    const Player& hero = *Player::Instance;
    if (!self().IsOnSameBoard(hero.curGroundBoard) && self().SetFindSpring(hero.curGroundBoard)) return;
    if (!WalkTo(targetPos.z, self().runSpeed)) return;
    LookAlongRoad(!hero.object().facesRight()); // face to face
    if (hero.curSpecialType == SpecialType::BeBitten) return self().ChangeState(State::Bite);
    self().curAttackCD = 0; // he is not in its bite, but near enough for a blow
    self().ChangeState(State::Move);
}

void GuideDog::AfterGuide() {
    if (self().isFindTarget)
        self().ChangeState(State::FindTarget);
    else
        GuideNormalEnemy::AfterGuide();
}

// ---- the bite

void BiteDog::Enter(const StateInfo&) {
    MirrorWithHero();
    isShowOnce = false;
    spawnPos = body().toWorld(addPos);
    attackParam = AttackParam::Of(self(), damage);
    nextAttackTm = 0;
    // Another one that comes along only bites.
    if (Player::Instance->curSpecialAttack.specialObj == Ref(body())) BeginHold();
}

void BiteDog::BeginHold() {
    untilExit([this] { EndHold(); });
    GamePanel& panel = *UIManager::mInstance().panelGame;
    if (biteAC) SoundManager::self->SetPlayloopAC(biteAC);
    panel.SetStruggleTip(true);
    self().SetHoldCamera(true);
    Player::Instance->SpawnTimeReduce();
    self().specialStateSpeed = 1;
    LevelManger::Instance->NoticeEnemyBite(true);
}

void BiteDog::Frame(const StateInfo& playing) {
    // He may have got away from another one that held him too.
    if (Player::Instance->curSpecialType != SpecialType::BeBitten) return self().SetBiteOver();
    animator().speed = self().specialStateSpeed;
    StepBack();
    ShowBite(playing);
    if (gameTime() <= nextAttackTm) return;
    nextAttackTm = gameTime() + attackCD;
    self().target->ReceiveAttack(attackParam, {});
}

/// It ran right into him. Now its jaws are where he is.
void BiteDog::StepBack() {
    constexpr float Reach = 0.95F; // of its jaws
    if (Player::Instance->animaInfo.is("Struggle") && std::abs(self().DistanceToPlayer) < Reach * body().localScale().z)
        self().DoMove(-self().runSpeed);
}

/// Once in each round of the clip.
void BiteDog::ShowBite(const StateInfo& playing) {
    if (isShowOnce ? gameTime() < nextShowTm : playing.time < ShowTm) return;
    isShowOnce = true;
    nextShowTm = gameTime() + playing.length;
    if (biteEffect) showUntilExit(ResourcePool::Instance().Spawn(biteEffect, spawnPos));
}

void BiteDog::EndHold() {
    SoundManager::self->SetPlayloopAC(false);
    self().SetHoldCamera(false);
    const Ref<GamePanel> panel = UIManager::mInstance().panelGame;
    if (!panel) return;
    panel->SetStruggleTip(false);
    if (Player::Instance) Player::Instance->HideTimeReduce();
    LevelManger::Instance->NoticeEnemyBite(false);
}

// ---- its end

void BiteHurtDog::Frame(const StateInfo& playing) {
    constexpr double Thrown = 0.2;
    if (playing.time >= Thrown) self().DoForceMove();
    if (playing.time >= 1 && self().isGround) self().ChangeState(State::Move);
}

void BiteOverDog::Frame(const StateInfo& playing) {
    if (playing.time >= 1) self().ChangeState(State::Provocative);
}
