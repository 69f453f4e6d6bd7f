/*
 * Turns the build's `scriptDefineSymbol` into a channel and its SDK object. `Initialize` looks the
 * symbol up, creates `sdkInstance`, records the channel in `LBaseData` and, on a device, starts
 * the SDK. `GetChannelSymbol` goes the other way, from a channel to its symbol, by a table of its
 * own.
 */
#include "sdk/VeloSDKManager.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "foundation/Texts.h"

#include <map>

static const Registered<VeloSDKManager> registeredVeloSDKManager;

namespace {

struct Channel {
    VeloSDKType sdk;
    LGameChannel channel;
};
// Keys must be in lower case, because the symbol is lowered before the search. Entries with `None`
// have a channel of their own but share the base SDK class.
const std::map<std::string, Channel> Channels = {
    {"baidu", {VeloSDKType::Baidu, LGameChannel::百度}},   {"qihoo", {VeloSDKType::Qihoo, LGameChannel::奇虎360}},
    {"tecent", {VeloSDKType::QQ, LGameChannel::腾讯}},     {"tencent", {VeloSDKType::QQ, LGameChannel::腾讯}},
    {"qq", {VeloSDKType::QQ, LGameChannel::腾讯专版}},     {"letv", {VeloSDKType::LeTV, LGameChannel::乐视}},
    {"uuc", {VeloSDKType::None, LGameChannel::悠悠村}},    {"cmmm", {VeloSDKType::None, LGameChannel::移动MM}},
    {"pps", {VeloSDKType::PPS, LGameChannel::PPS}},        {"pure", {VeloSDKType::None, LGameChannel::小米纯净包}},
    {"anzhi", {VeloSDKType::AnZhi, LGameChannel::安智包}}, {"momo", {VeloSDKType::Momo, LGameChannel::陌陌包}},
};

// Not an exact reverse of `Channels`: the spelling has capitals, and 移动MM and 默认 are absent, so
// `GetChannelSymbol` gives an empty text for them.
const std::map<LGameChannel, std::string> Symbols = {
    {LGameChannel::奇虎360, "Qihoo"},   {LGameChannel::腾讯, "Tencent"}, {LGameChannel::腾讯专版, "QQ"},
    {LGameChannel::百度, "Baidu"},      {LGameChannel::悠悠村, "uuc"},   {LGameChannel::PPS, "PPS"},
    {LGameChannel::小米纯净包, "Pure"}, {LGameChannel::安智包, "AnZhi"}, {LGameChannel::陌陌包, "Momo"},
    {LGameChannel::乐视, "LeTV"},
};

} // namespace

Ref<VeloSDKManager> VeloSDKManager::Instance() {
    static Ref<VeloSDKManager> instance;
    // The search is repeated until it succeeds, and again whenever the kept reference tests false.
    if (!instance)
        if (const Ref<SceneObject> holder = world().objects.find("SDKManager"))
            instance = holder->get<VeloSDKManager>();
    return instance;
}

void VeloSDKManager::Initialize() {
    Log::error("scriptDefineSymbol==={}", scriptDefineSymbol);
    const auto found = Channels.find(toLower(scriptDefineSymbol));
    // An unknown symbol isn't a failure: it gets the base SDK and the default channel.
    const Channel channel = found == Channels.end() ? Channel{VeloSDKType::None, LGameChannel::默认} : found->second;
    sdkInstance = VeloSDKFactory().CreateSDKInstance(channel.sdk);
    LBaseData::Instance().gameChannel = channel.channel;
    // The object is created everywhere, so `sdkInstance` can be used on a development host too;
    // only its start is kept to devices.
    if (JavaBridge::OnDevice()) sdkInstance->Init();
}

std::string VeloSDKManager::GetChannelSymbol(LGameChannel channel) {
    const auto found = Symbols.find(channel);
    return found == Symbols.end() ? "" : found->second;
}
