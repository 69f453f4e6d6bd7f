#pragma once
#include "foundation/CopyRing.h"

#include <string>
#include <unordered_map>
#include <vector>

/// The pool of everything short-lived in a fight: effects, bullets, coins, enemies. Whoever takes a copy gives it back
/// by hiding it. Its copies survive scene changes. Which templates are pooled is the list "PrefabName": one path below
/// "Prefab/" a line; other templates are simply copied into the scene.
class ResourcePool : public Component {
public:
    static ResourcePool& Instance();

    /// Reads the list; once, when the game starts.
    void init();

    /// A copy of a template, in its place before it is shown. It hangs below the pool or, if given, a parent.
    SceneObject& Spawn(const Ref<SceneObject>& obj, Vec3 position, Quat rotation = NoRotation,
                       SceneObject* parentTF = nullptr);

    bool IsPooled(const SceneObject& obj) const { return TargetDic_.contains(obj.name); }
    /// Makes copies of a pooled template in advance, until there are so many.
    void Stock(const SceneObject& obj, std::size_t count);

    /// Takes every pooled copy back; when a stage is left. What their ends would leave behind stays hidden too.
    void SetHideAll();

    /// The pool's object may ride on something of a stage. Before a scene goes, this brings it back to its own place.
    void ComeHome();

    void onCreate() override;

private:
    /// One pooled template. Its holder bears the line of the list as its name.
    struct TargetClass {
        Ref<SceneObject> Obj; ///< loaded when the first copy is made
        Ref<SceneObject> ObjParentTF;
        CopyRing SpawnObjs;

        SceneObject& Make(std::size_t index);
    };

    std::vector<TargetClass> Targets_;
    std::unordered_map<std::string, std::size_t> TargetDic_; ///< by template name
    Ref<SceneObject> home_;
    bool isHidingAll_ = false;
};
