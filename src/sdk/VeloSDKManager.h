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
    /// A channel's name in file names and pages; empty for those without.
    static std::string GetChannelSymbol(LGameChannel channel);

    void onCreate() override { object().keepAcrossScenes(); }

    FIELDS(VeloSDKManager, scriptDefineSymbol)
};
