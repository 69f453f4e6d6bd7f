#include "foundation/ResourcePool.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "engine/content/Resources.h"
#include "foundation/Singleton.h"
#include "foundation/Tool.h"

#include <sstream>
#include <stdexcept>

static const Registered<ResourcePool> registeredResourcePool;

ResourcePool& ResourcePool::Instance() {
    static Ref<ResourcePool> instance;
    return findOrCreate(instance, "ResourcePool");
}

void ResourcePool::onCreate() {
    if (IsDontDestroyOnLoad) object().keepAcrossScenes();
    home_ = object().parent();
}

void ResourcePool::init() {
    std::istringstream list(world().resources->text("PrefabName").value());
    for (std::string line; std::getline(list, line);) {
        if (line.ends_with('\r')) line.pop_back();
        if (!TargetDic_.try_emplace(Tool::GetSubString(line, "/"), Targets_.size()).second) {
            Log::fault("PrefabName: there are two templates of the name in \"{}\"", line);
            continue;
        }
        Targets_.push_back({{}, SceneObject::create(line, &object()), {}});
    }
}

SceneObject& ResourcePool::Spawn(const Ref<SceneObject>& obj, Vec3 position, Quat rotation, SceneObject* parentTF) {
    const auto found = TargetDic_.find(obj->name);
    if (found == TargetDic_.end()) return obj->copy(position, rotation, parentTF);
    TargetClass& target = Targets_[found->second];
    SceneObject& copy = target.SpawnObjs.take(std::bind_front(&TargetClass::Make, &target));
    // Where it hung before may have been of another size.
    copy.setParent(target.ObjParentTF.get());
    copy.setLocalScale(target.Obj->localScale());
    copy.setPose(position, rotation);
    if (parentTF) copy.setParent(parentTF);
    if (!isHidingAll_) copy.show();
    return copy;
}

void ResourcePool::Stock(const SceneObject& obj, std::size_t count) {
    TargetClass& target = Targets_.at(TargetDic_.at(obj.name));
    while (target.SpawnObjs.size() < count) target.SpawnObjs.stock(std::bind_front(&TargetClass::Make, &target));
}

void ResourcePool::StartPreSpawn(float delayTime) {
    callLater(delayTime, [this] {
        IsPreSpawn = true;
        CurPreSpawnTargetsI = 0;
    });
}

void ResourcePool::onFrame() {
    for (int step = 0; IsPreSpawn && step < PreSpawnNumWithFrame; ++step) {
        IsPreSpawn = CurPreSpawnTargetsI < Targets_.size();
        if (!IsPreSpawn) return;
        TargetClass& target = Targets_[CurPreSpawnTargetsI++];
        if (target.SpawnObjs.size() >= target.PreSpawnNum) continue;
        target.SpawnObjs.stock(std::bind_front(&TargetClass::Make, &target));
        --CurPreSpawnTargetsI; // not when the template is missing: the others are made all the same
    }
}

void ResourcePool::SetHideAll() {
    isHidingAll_ = true;
    for (TargetClass& target : Targets_) target.SpawnObjs.hideAll();
    isHidingAll_ = false;
}

void ResourcePool::ComeHome() { object().setParent(home_.get()); }

SceneObject& ResourcePool::TargetClass::Make(std::size_t index) {
    const std::string& line = ObjParentTF->name;
    if (!Obj) Obj = world().resources->object("Prefab/" + line);
    if (!Obj) throw std::runtime_error("there is no template \"Prefab/" + line + "\"");
    SceneObject& made = Obj->copyHidden(ObjParentTF.get());
    made.name = Obj->name + "_" + std::to_string(index);
    Log::info("{}", line);
    return made;
}
