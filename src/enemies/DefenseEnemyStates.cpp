#include "enemies/DefenseEnemyStates.h"

#include "engine/World.h"
#include "engine/physics/Physics.h"
#include "foundation/ConstData.h"
#include "stage/GroundBoard.h"

static const RegisteredBehaviour<DefenseStateDefenseEnemy, FindTargetDefenseEnemy, AttackDefenseEnemy,
                                 SkillDefenseEnemy, HurtDefenseEnemy, DeadDefenseEnemy, AdsorptionDefenseEnemy,
                                 GuideDefenseEnemy, FearDefenseEnemy, ProvokeDefenseEnemy, ProvocativeDefenseEnemy>
    registeredDefenseEnemyStates;

void DefenseStateDefenseEnemy::Frame(const StateInfo& playing) {
    if (!playing.is("DefenseIdle")) return;
    animator().set("StateI", -1); // else the graph would raise the shield again
    if (bearer().isPlayerDead || bearer().isPlayerBite) return;
    if (bearer().isEnterDefenseState) bearer().PlantShield(defensePrefab, pos);
    if (bearer().defenseEffect) bearer().defenseEffect->show();
    if (!bearer().SetAttack()) bearer().SetSkill();
}

void FindTargetDefenseEnemy::Frame(const StateInfo&) {
    constexpr float CoverDistance = 3;
    if (!bearer().remoteEnemy) return bearer().SetBack();
    Vec3 place = bearer().target->object().position();
    place.z += place.z >= bearer().remoteEnemy->object().position().z ? -CoverDistance : CoverDistance;

    if (const auto ground = world().physics->ray(place + Up * 8.0F, -Up, 10, ConstData::GroundLayerMask)) {
        const Ref<GroundBoard> board = ground->object->get<GroundBoard>();
        if (!bearer().IsOnSameBoard(board) && bearer().SetFindSpring(board)) return;
    }

    if (!WalkTo(place.z, bearer().runSpeed)) return;
    bearer().SetOverCommand();
    bearer().LookTarget();
    bearer().ChangeState(State::DefenseState);
}

void HurtDefenseEnemy::AfterHurt() {
    if (!bearer().isGround) return;
    const bool isDefending = (bearer().isFirstBeAttack || bearer().isDefenseState) && bearer().JudgeCanSetDefense();
    if (!bearer().IsAlive() || (!isDefending && !bearer().IsBeCommand())) return HurtNormalEnemy::AfterHurt();
    if (HasFallen() && !isDefending) return bearer().ChangeState(State::WakeUp);
    if (bearer().IsBeCommand()) return bearer().ChangeState(State::FindTarget);
    bearer().isFirstBeAttack = false;
    bearer().ChangeState(State::DefenseState);
}

void GuideDefenseEnemy::AfterGuide() {
    if (bearer().IsBeCommand())
        bearer().ChangeState(State::FindTarget);
    else
        GuideNormalEnemy::AfterGuide();
}

void ProvokeDefenseEnemy::AfterProvoke() {
    bearer().Rotate(rotation);
    if (!BackToGuard()) ProvokeNormalEnemy::AfterProvoke();
}

void ProvocativeDefenseEnemy::AfterProvocative() {
    bearer().Rotate(rotation);
    if (!BackToGuard()) ProvocativeNormalEnemy::AfterProvocative();
}
