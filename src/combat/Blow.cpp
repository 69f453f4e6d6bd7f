#include "combat/Blow.h"

#include "combat/ShowSkillEffect.h"
#include "combat/SkillMove.h"
#include "combat/StepAttack.h"
#include "engine/physics/Collider.h"

static const Registered<Blow> registeredBlow;

void Blow::onCreate() {
    NormalSkill::onCreate();
    const auto [hits, until, next, length] = times;
    interruptAnima = stop.x / length;
    interruptTime = stop.y;

    const bool hasOwnSteps = !SkillSteps.empty();
    const auto step = [&, length = length](const char* name, float from, float to) {
        const Ref<SceneObject> found = object().find(name);
        if (found && !hasOwnSteps) SkillSteps.push_back({found, from / length, to / length, true});
        return found;
    };
    if (const Ref<SceneObject> one = step("Lunge", 0, until)) one->get<SkillMove>()->movePoint.force.z = lunge;
    if (const Ref<SceneObject> one = step("Hit", hits, until)) {
        one->get<StepAttack>()->damagePoint = damagePoint;
        if (const Ref<Collider> box = one->inChildren<Collider>(true)) {
            const Vec3 size = box->size(), center = box->center();
            box->setBox({size.x, size.y, reach.y - reach.x}, {center.x, center.y, (reach.x + reach.y) / 2});
        }
    }
    if (const Ref<SceneObject> one = step("Show", hits, next))
        one->get<ShowSkillEffect>()->spawns = {{.EffectNeedShows = {{.Obj = effect}}}};
}
