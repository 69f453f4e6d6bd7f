#include "stage/DoRecord.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "engine/content/Resources.h"

static const Registered<DoRecord, RecordInfo> registeredRecords;

Ref<DoRecord> DoRecord::Instance;

void RecordInfo::Deserialize(const RecordData& info) {
    object().setPose(info.position, info.rotation);
    object().setLocalScale(info.localScale);
}

void DoRecord::onCreate() {
    Instance = this;
    run(BuildAll());
}

Sequence DoRecord::BuildAll() {
    while (!recordDataList.empty()) {
        InstantiatePrefab(recordDataList.front().prefabId);
        co_await nextFrame();
    }
}

void DoRecord::InstantiatePrefab(int prefabId) {
    const std::string path = DoRecordConfig::GetPrefabName(prefabId);
    const Ref<SceneObject> model = path.empty() ? Ref<SceneObject>() : world().resources->object(path);
    if (!model || !model->get<RecordInfo>()) Log::error("___error prefabId = {}", prefabId);
    std::erase_if(recordDataList, [&](const RecordData& one) {
        if (one.prefabId != prefabId) return false;
        if (model && model->get<RecordInfo>())
            model->copy(one.position, one.rotation, &object()).get<RecordInfo>()->Deserialize(one);
        return true;
    });
}
