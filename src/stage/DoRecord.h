#pragma once
/// Scenery that a scene only lists, and that is built of shared models while the stage begins.
#include "engine/SceneObject.h"
#include "engine/Sequence.h"

/// One thing of the scenery.
struct RecordData {
    int prefabId = 0;
    Vec3 position{0};
    Vec3 localScale{1};
    Quat rotation = NoRotation;

    FIELDS(RecordData, prefabId, position, localScale, rotation)
};

/// Marks a model.
class RecordInfo : public Component {
public:
    int prefabId = 0;

    FIELDS(RecordInfo, prefabId)
};

/// Builds the scenery of a scene, all of one model in a frame, so that none takes long.
class DoRecord : public Component {
public:
    std::vector<RecordData> recordDataList; ///< what is still to come

    int GetRemainCount() const { return static_cast<int>(recordDataList.size()); }
    void InstantiatePrefab(int prefabId);

    void onCreate() override { run(BuildAll()); }

    FIELDS(DoRecord, recordDataList)

private:
    Sequence BuildAll();
};
