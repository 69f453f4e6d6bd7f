#include "progress/InitSet.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "engine/content/Preferences.h"
#include "foundation/ConfigData.h"
#include "sdk/LChannelID.h"
#include "sdk/LCorvalin.h"

static const Registered<InitSet> registeredInitSet;

Ref<InitSet> InitSet::instance;

void InitSet::onCreate() {
    instance = this;
    object().keepAcrossScenes();
    ConfigData::Instance();
    if (isClearAll) world().preferences->removeAll();
    const Ref<LCorvalin> sdk = LCorvalin::Instance();
    if (JavaBridge::OnDevelopmentHost()) { // no channel has brought the game there
        if (isCUChannel && sdk) sdk->chanelId = LChannelID::UnicomChannel;
        return;
    }
    const std::string channel = sdk ? sdk->getChannelID() : "";
    Log::info("{}", channel.empty() ? "channel_null" : "channel " + channel);
}

bool InitSet::AcceptsTestCodes() const {
    return isTestCode && LCorvalin::Instance() && LCorvalin::Instance()->IsForDevelopers();
}
