#include "stage/DoRecord.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "engine/content/Resources.h"

static const Registered<DoRecord, RecordInfo> registeredRecords;

/// The template of a model. "SceneModels" lists them by id, from 1000 on; empty when there is none of that id.
static std::string GetPrefabName(int index) {
    std::istringstream models(world().resources->text("SceneModels").value_or(""));
    std::string path;
    for (int id = 1000; std::getline(models, path); ++id)
        if (id == index) return path;
    return {};
}

Sequence DoRecord::BuildAll() {
    while (!recordDataList.empty()) {
        InstantiatePrefab(recordDataList.front().prefabId);
        co_await nextFrame();
    }
}

void DoRecord::InstantiatePrefab(int prefabId) {
    const std::string path = GetPrefabName(prefabId);
    const Ref<SceneObject> model = path.empty() ? Ref<SceneObject>() : world().resources->object(path);
    const bool isModel = model && model->get<RecordInfo>();
    if (!isModel) Log::error("___error prefabId = {}", prefabId);
    std::erase_if(recordDataList, [&](const RecordData& one) {
        if (one.prefabId != prefabId) return false;
        if (isModel) model->copy(one.position, one.rotation, &object()).setLocalScale(one.localScale);
        return true;
    });
}
