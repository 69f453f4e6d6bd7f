#include "enemies/EnemyMoveStates.h"

#include "combat/Player.h"
#include "engine/World.h"
#include "engine/physics/Physics.h"
#include "foundation/ConstData.h"
#include "stage/CameraManager.h"
#include "stage/EnemySpringPath.h"
#include "stage/GameManager.h"

#include <cmath>

static const RegisteredBehaviour<MoveNormalEnemy, MoveIdle, MoveToAttackNormalEnemy, MoveToTrackNormalEnemy,
                                 MoveToSpringNormalEnemy, GuideNormalEnemy, JumpNormalEnemy, Idle>
    registeredEnemyMoveStates;

using MoveMode = Enemy::MoveMode;

// ---------------------------------------------------------------- Move

void MoveNormalEnemy::Enter(const StateInfo&) {
    ignoreTime = constIgnoreTime;
    isIgnore = false;
    enemy().isBorned = true;
    StateEnter();
}

void MoveNormalEnemy::Frame(const StateInfo&) {
    if (IsResting() || GameManager::Instance->IsFightOver()) {
        enemy().moveMode = MoveMode::Stop;
        return SetForward(0);
    }
    // Whatever has brought it here: one that is awaited elsewhere goes on there.
    if (enemy().curStateType == State::Move && enemy().FreeState() != State::Move) return enemy().HaveToChange();

    if (!isIgnore && enemy().isCollideWall) {
        RunFromWall();
        isIgnore = true;
    }
    if (isIgnore) return IgnoreAction();

    const Ref<GroundBoard> board = enemy().target->curGroundBoard;
    if (enemy().IsBoundToBoard() && !enemy().IsOnSameBoard(board)) return WalkToBoard(board);

    enemy().SetRotationToTarget();
    if (ChooseDirection() && ChooseSpeed()) Act();
}

bool MoveNormalEnemy::IsResting() const { return HasNobodyToFight(); }

void MoveNormalEnemy::RunFromWall() {
    constexpr float BlockedTime = 0.5F; // when there is ground in the way on the other side too
    LookAwayFromWall();
    enemy().moveMode = enemy().IsLookRight() ? MoveMode::Right : MoveMode::Left;
    const bool blocked = world()
                             .physics
                             ->ray(enemy().groundPoint->position() + Up * 0.3F, body().forward(),
                                   enemy().runSpeed * constIgnoreTime + 2, ConstData::GroundLayerMask)
                             .has_value();
    ignoreTime = blocked ? BlockedTime : constIgnoreTime;
}

void MoveNormalEnemy::IgnoreAction() {
    SetForward(2);
    if (boss()) enemy().playMoveAudio();
    Go(enemy().runSpeed);
    ignoreTime -= frameStep();
    if (ignoreTime <= 0) isIgnore = false;
}

void MoveNormalEnemy::WalkToBoard(const Ref<GroundBoard>& board) {
    if (enemy().SetFindSpring(board)) return;
    SetForward(maxAnimatorSpeed);
    enemy().SetRotationToTarget();
    Go(enemy().walkSpeed);
}

void MoveNormalEnemy::Act() {
    if (enemy().moveMode != MoveMode::Stop) enemy().DoMove(enemy().moveSpeed);
    if (enemy().isIgnoreCd || !enemy().SetSkill()) enemy().SetAttack();
}

bool MoveNormalEnemy::ChooseDirection() {
    Enemy& enemy = this->enemy();
    const float way = enemy.DistanceToPlayer; // from the target to the enemy
    const float distance = std::abs(way);
    if (distance >= enemy.maxSearchTargetDistance)
        enemy.isSearforPlayer = true;
    else if (distance <= enemy.minSearchTargetDistance)
        enemy.isSearforPlayer = false;

    if (enemy.isSearforPlayer) {
        enemy.moveMode = way > 0 ? MoveMode::Left : MoveMode::Right;
    } else if (enemy.isRetreat) {
        return true;
    } else if (distance <= enemy.mutexDistance && !enemy.isCollideWall) {
        // It draws sixty times a second, however many frames that are.
        const float stays = std::pow(1 - std::min(RetreatRate(), 1.0F), 60 * frameStep());
        if (world().random.real(0, 1) < 1 - stays) {
            enemy.Mark(enemy.isRetreat);
            enemy.moveMode = way < 0 ? MoveMode::Left : MoveMode::Right;
        } else {
            enemy.curMoveSelectCd = 0;
        }
    } else if (enemy.curMoveSelectCd <= 0) {
        const int draw = world().random.whole(0, 2);
        if (draw > 0)
            enemy.moveMode = draw == 1 ? MoveMode::Left : MoveMode::Right;
        else if (!StopWandering())
            return false;
        enemy.curMoveSelectCd = world().random.real(enemy.minMoveSelectCd, enemy.maxMoveSelectCd);
    }
    return true;
}

float MoveNormalEnemy::RetreatRate() const { return enemy().isIgnoreCd ? 2 : enemy().backRate; }

bool MoveNormalEnemy::StopWandering() { return true; } // walks on as it did

bool MoveNormalEnemy::ChooseSpeed() {
    Enemy& enemy = this->enemy();
    constexpr float StepBack = 1; // for less it stands its ground, with its back to a door
    const bool isAwayRight = enemy.DistanceToPlayer > 0;
    if (enemy.moveMode == (isAwayRight ? MoveMode::Right : MoveMode::Left)) {
        if (!enemy.IsAtDoor(isAwayRight, StepBack)) {
            GoAway();
            return false;
        }
        enemy.isRetreat = false;
        enemy.moveMode = MoveMode::Stop;
    }
    if (enemy.moveMode == MoveMode::Stop || enemy.IsAtDoor(enemy.IsLookRight())) {
        SetForward(0);
        return true;
    }
    if (!CameraManager::Instance->CheckIsOutOfCamera(body(), ViewMargin())) return OutOfCameraAction();
    SetPace(std::abs(enemy.DistanceToPlayer) > enemy.maxSearchTargetDistance);
    return true;
}

void MoveNormalEnemy::SetPace(bool isFar) {
    SetForward(isFar ? maxAnimatorSpeed : 1);
    enemy().moveSpeed = isFar ? enemy().runSpeed : enemy().walkSpeed;
    if (boss()) enemy().playMoveAudio();
}

bool MoveNormalEnemy::OutOfCameraAction() {
    SetForward(maxAnimatorSpeed);
    enemy().moveSpeed = enemy().runSpeed * 2;
    return true;
}

void MoveIdle::Frame(const StateInfo&) {
    if (enemy().isQteRun || HasNobodyToFight()) return;
    if (!enemy().SetAttack()) enemy().SetSkill();
}

// ---------------------------------------------------------------- MoveToAttack, MoveToTrack

void MoveToAttackNormalEnemy::Frame(const StateInfo&) {
    if (GameManager::Instance->IsFightOver()) return enemy().ChangeState(State::Move); // there it rests
    const Ref<GroundBoard> board = enemy().target->curGroundBoard;
    if (enemy().IsOnSameBoard(board) ? enemy().SetAttack() : enemy().SetFindSpring(board)) return;
    enemy().SetRotationToTarget();
    Go(enemy().runSpeed);
}

void MoveToTrackNormalEnemy::Enter(const StateInfo&) {
    const float way = enemy().trackX - body().position().x;
    enemy().isMoveToTrack = true;
    enemy().Rotate({way, 0, 0});
    totalTm = std::abs(way) / enemy().runSpeed;
    costTm = 0;
    SetForward(1);
    StateEnter();
}

void MoveToTrackNormalEnemy::Frame(const StateInfo&) {
    if (costTm >= totalTm) {
        enemy().isMoveToTrack = false;
        enemy().LookTarget();
        enemy().isBorned = true;
        if (!boss()) enemy().moveMode = MoveMode::Stop;
        SetForward(0);
        return AfterMove();
    }
    if (boss()) enemy().playMoveAudio();
    costTm += frameStep();
    Go(enemy().runSpeed);
}

void MoveToTrackNormalEnemy::AfterMove() {
    enemy().ChangeState(std::exchange(enemy().isNeedProvoke, false) ? State::ComeProvoke : State::Move);
}

// ---------------------------------------------------------------- springs and jumps

void MoveToSpringNormalEnemy::Enter(const StateInfo&) {
    from = enemy().curGroundBoard;
    enemy().Rotate({0, 0, enemy().targetPath->object().position().z - body().position().z});
}

void MoveToSpringNormalEnemy::Frame(const StateInfo&) {
    constexpr float TurnDistance = 2;
    if (enemy().curGroundBoard != from) return enemy().ChangeState(State::Move); // thrown off: it looks for a new way
    if (enemy().isCollideWall) LookAwayFromWall();
    if (enemy().targetPath) LookToward(enemy().targetPath->object().position().z, TurnDistance);
    Go((enemy().runSpeed + enemy().walkSpeed) / 2);
}

void AirborneEnemy::ChooseAfterLanding() {
    const float distance = std::abs(enemy().DistanceToPlayer);
    State next = State::Move;
    if (enemy().IsOnSameBoard(enemy().target->curGroundBoard)) {
        if (enemy().isIgnoreCd)
            next = State::MoveToAttack;
        else if (enemy().attackRadius > distance && enemy().AttackCDjudge())
            next = State::Attack;
        else if (enemy().skillRadius > distance && enemy().SkillCDjudge())
            next = State::Skill;
    }
    enemy().ChangeState(next);
}

void GuideNormalEnemy::Frame(const StateInfo&) {
    if (!enemy().isGuiding && enemy().isGround) AfterGuide();
}

void JumpNormalEnemy::Enter(const StateInfo&) {
    enemy().DoJump();
    StateEnter();
}

void JumpNormalEnemy::Frame(const StateInfo& playing) {
    enemy().DoMove(enemy().jumpSpeedZ);
    StateUpdate(playing);
}

void JumpNormalEnemy::StateUpdate(const StateInfo& playing) {
    if ((enemy().isGround && enemy().curSpeedY < 0) || playing.time >= 1) ChooseAfterLanding();
}

// ---------------------------------------------------------------- Idle

void Idle::Enter(const StateInfo&) {
    idleCd = 0.3F;
    StateEnter();
}

void Idle::Frame(const StateInfo&) {
    if (enemy().IsIced()) return enemy().DoForceMove();
    if (enemy().DiesNow()) return;
    idleCd -= frameStep();
    if (idleCd <= 0) AfterIdle();
}

void Idle::AfterIdle() {
    if (enemy().isIgnoreCd) return enemy().ChangeState(State::MoveToAttack);
    const bool heroIsRight = body().position().z <= Player::Instance->object().position().z;
    enemy().moveMode = heroIsRight ? MoveMode::Right : MoveMode::Left;
    enemy().ChangeState(State::Move);
}
