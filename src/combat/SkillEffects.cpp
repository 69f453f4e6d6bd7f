/// What a skill shows beside its hits. All of it ends when the skill is cut short.
#include "combat/ShowSkillEffect.h"

#include "combat/Player.h"
#include "enemies/Enemy.h"
#include "engine/World.h"
#include "engine/physics/Physics.h"
#include "foundation/ConstData.h"
#include "foundation/ResourcePool.h"

/// On an effect: ties it to its skill. Cut short, the skill hides what it has shown and shows what it has hidden.
class SkillControl : public Component, public ISkillCtl {
public:
    bool isSingle = false; ///< no pool takes it back: it goes when it ends

    void Init(Ref<NormalSkill> itsSkill, bool isOpen) override {
        if (skill && skill != itsSkill) skill->Unregister(this); // its former one ends it no more
        if (itsSkill && isOpen) itsSkill->Register(this);
        skill = itsSkill;
        open = isOpen;
    }

    void Interrupt() override { object().setActive(!open); }

    void onDisable() override {
        if (isSingle) object().destroy();
        if (!skill) return;
        if (!open) return skill->Register(this);
        skill->Unregister(this);
        skill = nullptr;
        open = false;
    }

private:
    Ref<NormalSkill> skill;
    bool open = false; ///< the skill has shown it
};

void ShowSkillEffect::onCreate() {
    roleBase = object().inParents<RoleBase>();
    skill = object().inParents<NormalSkill>();
}

void ShowSkillEffect::onEnable() {
    fireTimeLeft = curFireTime;
    for (Spawn& one : spawns) {
        one.curDelayTime = one.delayTime;
        if (one.delayTime <= 0) SetSpawn(one);
    }
    roleBase->SetObjInRole(object());
}

void ShowSkillEffect::onFrame() {
    for (Spawn& one : spawns)
        if (one.curDelayTime > 0 && (one.curDelayTime -= frameTime()) <= 0) SetSpawn(one);
    if (curFireTime > 0) SetCheckSkilled();
}

void ShowSkillEffect::SetCheckSkilled() {
    fireTimeLeft -= frameTime();
    if (fireTimeLeft <= 0) object().hide();
}

void ShowSkillEffect::SetSpawn(const Spawn& spawn) {
    const SceneObject& body = roleBase->object();
    Vec3 point = spawn.startPoint == CreatPoint::Target ? getTargetPosition() : body.position();
    if (spawn.isOnGround)
        if (const auto ground = world().physics->ray(body.position(), -Up, 100, ConstData::GroundLayerMask))
            point = ground->point;
    point += body.rotation() * (spawn.addPointLocalV3 * object().worldScale().x);

    for (const EffectNeedShow& one : spawn.EffectNeedShows) {
        if (one.isAlreadCreatWithRoleBase) {
            one.effectTF->show();
            roleBase->SetObjInRole(*one.effectTF);
            one.effectTF->getOrAdd<SkillControl>().Init(skill, true);
        } else {
            const Quat rotation = spawn.isChangeRotate ? body.rotation() : NoRotation;
            ResourcePool& pool = ResourcePool::Instance();
            SceneObject& effect = pool.Spawn(one.Obj, point, rotation, roleBase->EffectParent());
            SkillControl& control = effect.getOrAdd<SkillControl>();
            control.Init(skill, true);
            control.isSingle = !pool.IsPooled(*one.Obj);
        }
    }
}

/// Where its target is; the hero has none, and his effects then appear in the middle of the world.
Vec3 ShowSkillEffect::getTargetPosition() const {
    if (IsHero(roleBase->object())) return Vec3(0);
    const Ref<Enemy> enemy = roleBase->object().get<Enemy>();
    return (enemy && enemy->target ? *enemy->target : *roleBase).object().position();
}

/// Shows or hides effects on the fighter's body.
class ControlObjInBody : public Component {
public:
    struct EffectCtl {
        Ref<SceneObject> effect;
        bool show = false;

        FIELDS(EffectCtl, effect, show)
    };
    std::vector<EffectCtl> effectCtls;

    void onEnable() override {
        const Ref<NormalSkill> skill = object().inParents<NormalSkill>();
        for (const EffectCtl& one : effectCtls) {
            if (one.effect->isSwitchedOn() == one.show) continue;
            one.effect->getOrAdd<SkillControl>().Init(skill, one.show);
            one.effect->setActive(one.show);
        }
    }

    FIELDS(ControlObjInBody, effectCtls)
};

static const Registered<SkillControl, ShowSkillEffect, ControlObjInBody> registeredSkillEffects;
