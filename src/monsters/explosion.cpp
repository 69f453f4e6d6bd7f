#include "monsters/explosion.h"

#include "combat/AttackParam.h"
#include "combat/SpecialAttack.h"
#include "foundation/ResourcePool.h"

static const Registered<explosion> registeredExplosion;

static SceneObject& ShowBeside(const SceneObject& body, const Ref<SceneObject>& effect, Vec3 pos) {
    return ResourcePool::Instance().Spawn(effect, body.position() + body.rotation() * pos);
}

void explosion::BlowUp(Enemy& enemy, const Ref<SceneObject>& blast, Vec3 pos) {
    if (blast) ShowBeside(enemy.object(), blast, pos).get<explosion>()->SetParent(enemy);
    enemy.object().hide();
}

void explosion::SetParent(Enemy& enemy) {
    parent = enemy;
    SetExplosion();
}

void explosion::SetExplosion() {
    RoleBase& victim = *parent->target;
    if (glm::distance(victim.object().position(), object().position()) > attackDistance) return;
    victim.ReceiveAttack({.damage = static_cast<float>(demageBase + parent->level * demageAddWithLevel),
                          .force = force,
                          .hurtType = hurtType,
                          .isbounded = isBound,
                          .attackbuff = attackBuff,
                          .buffLevel = parent->buffLevel},
                         {});
}

void ExplosionState::Enter(const StateInfo&) {
    if (effectPrefab) showUntilExit(ShowBeside(body(), effectPrefab, effectPos));
}

void ExplosionState::Frame(const StateInfo& playing) {
    constexpr double Burst = 0.7;
    if (playing.time >= Burst) Explode();
}
