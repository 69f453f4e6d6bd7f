#pragma once
/// Scenery that a scene only lists, and that is built of shared models while the stage begins.
#include "engine/SceneObject.h"

#include <map>
#include <string>

/// The models that scenery may name, by id.
struct DoRecordConfig {
    static const std::map<int, std::string>& getConfig();
    static std::string GetPrefabName(int index); ///< its template; empty when there is none of that id
};

/// One thing of the scenery.
struct RecordData {
    int prefabId = 0;
    Vec3 position{0};
    Vec3 localScale{1};
    Quat rotation = NoRotation;

    FIELDS(RecordData, prefabId, position, localScale, rotation)
};

/// Marks a model, and takes its place in the scene.
class RecordInfo : public Component {
public:
    int prefabId = 0;

    void Deserialize(const RecordData& info);

    FIELDS(RecordInfo, prefabId)
};

/// Builds the scenery of a scene, all of one model in a frame, so that none takes long.
class DoRecord : public Component {
public:
    static Ref<DoRecord> Instance;

    std::vector<RecordData> recordDataList; ///< what is still to come

    int GetRemainCount() const { return static_cast<int>(recordDataList.size()); }
    void InstantiatePrefab(int prefabId);

    void onCreate() override;

    FIELDS(DoRecord, recordDataList)

private:
    Sequence BuildAll();
};
