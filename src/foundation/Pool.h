#pragma once
#include "foundation/CopyRing.h"

#include <unordered_map>

/// The pool of small interface pieces: toasts, rising signs, floating numbers. A piece is free while it is hidden.
class Pool : public Component {
public:
    /// One pooled template.
    struct Target {
        Ref<SceneObject> Obj;
        int preSpawnNum = 0; ///< how many are made in advance
        Ref<SceneObject> spawnParentTF;
        CopyRing spawnObjs;

        FIELDS(Target, Obj, preSpawnNum)

        SceneObject& Make(std::size_t index) const;
    };

    bool isDontDestroyOnLoad = false;
    int preSpawnNumWithFrame = 1; ///< pieces made in a frame while stocking up
    float preSpawnDelaytime = 0;  ///< seconds before that begins
    std::vector<Target> targets;

    /// Hands out a piece of a template, placed and, if wanted, shown; one that isn't pooled is copied.
    SceneObject& SetSpawn(const SceneObject& obj, Vec3 position, Quat rotation, SceneObject* parentTF, bool isAutoShow);
    void SetHideAll();
    /// Gives a piece back to its pool; destroys it when it has none.
    static void SetRecycleOrDestroy(const Ref<SceneObject>& obj);

    void onCreate() override;
    void onStart() override;
    void onFrame() override;

    FIELDS(Pool, isDontDestroyOnLoad, preSpawnNumWithFrame, preSpawnDelaytime, targets)

private:
    std::unordered_map<std::string, std::size_t> targetDic;
    std::size_t curPreSpawnTargetsI = 0;
    bool isPreSpawn = false;
};

/// On every pooled piece: where it belongs, and its scale, which it gets back each time it is hidden.
class PoolSign : public Component {
public:
    Ref<SceneObject> spawnParentTF;
    Vec3 localScale{1};

    void onDisable() override { object().setLocalScale(localScale); }
};
