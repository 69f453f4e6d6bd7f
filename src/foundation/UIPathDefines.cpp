#include "foundation/UIPathDefines.h"

#include "engine/EnumNames.h"
#include "engine/Log.h"

std::string UIPathDefines::GetPrefabPathByType(EnumUIType uiType) {
    const std::string name(nameOf(uiType));
    const bool hasTemplate =
        !name.empty() && uiType != EnumUIType::None && uiType != EnumUIType::One && uiType != EnumUIType::Msg;
    if (!hasTemplate) {
        Log::error("Not Find EnumUIType! type: {}", name.empty() ? std::to_string(static_cast<int>(uiType)) : name);
        return {};
    }
    return UI_PREFAB + (uiType == EnumUIType::PanelUserPolicy ? "UserPolicyPanel" : name);
}
