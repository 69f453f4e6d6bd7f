#include "monsters/Morjen.h"

#include "combat/Player.h"
#include "foundation/ResourcePool.h"
#include "foundation/SoundManager.h"
#include "stage/LevelManger.h"
#include "stage/StageMusic.h"

static const Registered<Morjen> registeredMorjen;
static const RegisteredBehaviour<BackJumpMorjen, AttackMorjen> registeredMorjenStates;

void Morjen::ChoseNextSkill() {
    StandardBoss::ChoseNextSkill();
    if (std::exchange(isBackJumpSuccess, false) && !skills.empty()) curSkillCD -= skills[CurSkill].MidSkill->skillCd;
}

bool Morjen::AttackToSet(const AttackParam&) {
    const Vec3 ahead = object().forward();
    const float toHero = Player::Instance->object().position().z - object().position().z;
    if (toHero * ahead.z <= 0 || IsBusy() || !Happens(backJumpRate)) return true;
    if (!isGravity || curStateType == StateType::Controlled || isAdsorptionState) return true;
    AddForce(ahead * -backJumpForce.z + Up * backJumpForce.y);
    ChangeState(StateType::BackJump);
    return false;
}

bool Morjen::IsUntouchable() const { return curStateType == StateType::BackJump || StandardBoss::IsUntouchable(); }

void Morjen::ComeAsBoss(bool isSpecialBoss) {
    LevelManger::Instance->isSpecialBoss = true;
    if (isSpecialBoss) LevelManger::Instance->isShowJijiaBoss = true;
}

void Morjen::SetDrops() {
    if (!LevelManger::Instance->isShowJijiaBoss) return Boss::SetDrops();
    LevelManger::Instance->isShowJijiaBoss = false;
    EnemyClass second;
    second.enemyLevel = level;
    second.enemyBuffLevel = buffLevel;
    second.parttenCount = partternCount;
    ResourcePool::Instance()
        .Spawn(SpecialMoJiaEn_New, animatorTF->position() + SpecialMoJiaEn_Pos, fromAngles({0, 90, 0}))
        .get<Enemy>()
        ->SpawnInit(second);
    StageMusic::PlayBossAudioClip();
}

void BackJumpMorjen::Frame(const StateInfo& playing) {
    self().DoForceMove();
    if (playing.time < 1) return;
    self().isBackJumpSuccess = true;
    if (!Enemy::Happens(skill2Rate)) return self().ChangeState(State::Provoke);
    self().ChoseNextSkill();
    self().ChangeState(State::Skill);
}
