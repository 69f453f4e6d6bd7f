#include "monsters/BlewSpider.h"
#include "combat/AttackParam.h"

static const Registered<BlewSpider> registeredBlewSpider;
static const RegisteredBehaviour<ComeBlewSpider, MoveBlewSpider, ExplosionBlewSpider, IdleBlewSpider, JumpBlewSpider,
                                 BackBlewSpider, HurtBlewSpider>
    registeredBlewSpiderStates;

void BlewSpider::SubOnDisable() {
    if (host) host->RemoveFromBlew(this);
    host = nullptr;
}

void BlewSpider::SetRealHurt(AttackParam& attackParam) {
    Enemy::SetRealHurt(attackParam);
    if (isNoHp && std::abs(DistanceToPlayer) < attackRadius) ExplosionHurt();
}

bool BlewSpider::GetIsCanShowHurt(const AttackParam&) {
    return curStateType != StateType::Explosion && object().isActive();
}

void BlewSpider::GetHurtAnimation(const AttackParam& attackParam) {
    CurHurtType = attackParam.hurtType == HurtType::None ? HurtType::None : HurtType::NormalHurt;
}

// ---- its states

void ComeBlewSpider::Frame(const StateInfo&) {
    enemy().DoForceMove();
    if (enemy().isGround) enemy().ChangeState(State::Move);
}

void MoveBlewSpider::Enter(const StateInfo&) {
    self().isBorned = true;
    self().LookTarget();
}

void MoveBlewSpider::Frame(const StateInfo&) {
    if (HasNobodyToFight()) return;
    if (self().isCollideWall) {
        LookAwayFromWall();
        self().moveMode = self().IsLookRight() ? Enemy::MoveMode::Right : Enemy::MoveMode::Left;
    }
    self().SetRotationToTarget();
    Go(self().walkSpeed);
    const Ref<GroundBoard> board = self().target->curGroundBoard;
    if (self().IsOnSameBoard(board) && std::abs(self().DistanceToPlayer) < self().explosionRadius)
        self().ChangeState(State::Explosion);
    else
        self().SetFindSpring(board);
}

void JumpBlewSpider::StateUpdate(const StateInfo& playing) {
    if ((enemy().isGround && enemy().curSpeedY < 0) || playing.time >= 1) enemy().ChangeState(State::Move);
}

void HurtBlewSpider::AfterHurt() {
    if (enemy().isGround && !enemy().DiesNow()) enemy().ChangeState(State::Move);
}
