#include "foundation/Pool.h"

#include "engine/canvas/Rect.h"

static const Registered<Pool, PoolSign> registeredPool;

namespace {
/// Interface pieces keep their layout under a new parent, others their place in the world.
Keep KeepOf(const SceneObject& piece) { return piece.rect() ? Keep::Local : Keep::World; }
} // namespace

void Pool::onCreate() {
    for (std::size_t i = 0; i < targets.size(); ++i) {
        Target& target = targets[i];
        targetDic[target.Obj->name] = i;
        SceneObject& holder = SceneObject::create(target.Obj->name, &object());
        if (object().rect()) holder.add<Rect>();
        target.spawnParentTF = holder;
    }
}

void Pool::onStart() {
    if (isDontDestroyOnLoad) object().keepAcrossScenes();
    if (!targets.empty()) callLater(preSpawnDelaytime, [this] { isPreSpawn = true; });
}

void Pool::onFrame() {
    for (int i = 0; isPreSpawn && i < preSpawnNumWithFrame; ++i) {
        Target& target = targets[curPreSpawnTargetsI];
        if (static_cast<int>(target.spawnObjs.size()) < target.preSpawnNum)
            target.spawnObjs.stock(std::bind_front(&Target::Make, &target));
        else if (++curPreSpawnTargetsI >= targets.size())
            isPreSpawn = false;
    }
}

SceneObject& Pool::SetSpawn(const SceneObject& obj, Vec3 position, Quat rotation, SceneObject* parentTF,
                            bool isAutoShow) {
    const auto found = targetDic.find(obj.name);
    Target* target = found == targetDic.end() ? nullptr : &targets[found->second];
    SceneObject& piece = target ? target->spawnObjs.take(std::bind_front(&Target::Make, target)) : obj.copyHidden();
    piece.setPose(position, rotation);
    if (!parentTF && target) parentTF = target->spawnParentTF.get();
    if (parentTF) piece.setParent(parentTF, KeepOf(piece));
    if (isAutoShow) piece.show();
    return piece;
}

void Pool::SetHideAll() {
    for (Target& target : targets) target.spawnObjs.hideAll();
}

void Pool::SetRecycleOrDestroy(const Ref<SceneObject>& obj) {
    if (!obj) return;
    const Ref<PoolSign> sign = obj->get<PoolSign>();
    if (!sign) return obj->destroy();
    obj->setParent(sign->spawnParentTF.get(), KeepOf(*obj));
    obj->hide();
}

SceneObject& Pool::Target::Make(std::size_t index) const {
    SceneObject& made = Obj->copyHidden(spawnParentTF.get());
    made.name = Obj->name + "_" + std::to_string(index);
    PoolSign& sign = made.add<PoolSign>();
    sign.spawnParentTF = spawnParentTF;
    sign.localScale = made.localScale();
    return made;
}
