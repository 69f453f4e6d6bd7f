#include "sdk/LBaseData.h"

#include "engine/World.h"
#include "foundation/Texts.h"

LBaseData& LBaseData::Instance() { return world().only<LBaseData>(); }

std::string LBaseData::GetServerParamS(const std::string& key, const std::string& otherwise) {
    const auto& parameters = Instance().serverDynamicData;
    const auto found = parameters.find(key);
    return found == parameters.end() ? otherwise : found->second;
}

int LBaseData::GetServerParamI(const std::string& key, int otherwise) {
    return readInt(GetServerParamS(key, "")).value_or(otherwise);
}

float LBaseData::GetServerParamF(const std::string& key, float otherwise) {
    return readFloat(GetServerParamS(key, "")).value_or(otherwise);
}

bool LBaseData::GetServerParamB(const std::string& key, bool otherwise) {
    return GetServerParamI(key, otherwise ? 1 : 0) > 0;
}
