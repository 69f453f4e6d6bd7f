#pragma once
#include "engine/SceneObject.h"
#include "sdk/LBaseData.h"
#include "sdk/VeloSDKInstance.h"

/// Picks the SDK of the build's channel, once, when the maker's SDK starts. Stands on the object "SDKManager".
class VeloSDKManager : public Component {
public:
    static Ref<VeloSDKManager> Instance();

    std::unique_ptr<VeloSDKInstance> sdkInstance;
    std::string scriptDefineSymbol; ///< the build's channel symbol; empty for none

    void Initialize();

    void onCreate() override { object().keepAcrossScenes(); }

    FIELDS(VeloSDKManager, scriptDefineSymbol)
};
