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

    bool IsDontDestroyOnLoad = true; ///< else it ends with its scene, and the next one has its own `init`

    /// Reads the list; once, when the game starts.
    void init();

    /// A copy of a template, in its place before it is shown. It hangs below the pool or, if given, a parent.
    SceneObject& Spawn(const Ref<SceneObject>& obj, Vec3 position, Quat rotation = NoRotation,
                       SceneObject* parentTF = nullptr);

    bool IsPooled(const SceneObject& obj) const { return TargetDic_.contains(obj.name); }
    /// Makes copies of a pooled template in advance, until there are so many.
    void Stock(const SceneObject& obj, std::size_t count);

    // ---- the same for all templates, a little each frame, so that a stage and its first effects come faster
    int PreSpawnNumWithFrame = 1; ///< steps; each makes a copy, or goes on to the next template
    float PreSpawnDelaytime = 0;  ///< seconds until the game begins with it

    void StartPreSpawn(float delayTime);

    /// Takes every pooled copy back; when a stage is left. What their ends would leave behind stays hidden too.
    void SetHideAll();

    /// The pool's object may ride on something of a stage. Before a scene goes, this brings it back to its own place.
    void ComeHome();

    void onCreate() override;
    void onFrame() override;

    FIELDS(ResourcePool, IsDontDestroyOnLoad, PreSpawnNumWithFrame, PreSpawnDelaytime)

private:
    /// One pooled template. Its holder bears the line of the list as its name.
    struct TargetClass {
        Ref<SceneObject> Obj; ///< loaded when the first copy is made
        Ref<SceneObject> ObjParentTF;
        CopyRing SpawnObjs;
        std::size_t PreSpawnNum = 2; ///< copies made in advance

        SceneObject& Make(std::size_t index);
    };

    std::vector<TargetClass> Targets_;
    std::unordered_map<std::string, std::size_t> TargetDic_; ///< by template name
    Ref<SceneObject> home_;
    bool isHidingAll_ = false;
    bool IsPreSpawn = false;
    std::size_t CurPreSpawnTargetsI = 0; ///< whose copies are being made
};
