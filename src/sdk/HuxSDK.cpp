#include "sdk/HuxSDK.h"

#include "engine/Log.h"
#include "foundation/Texts.h"
#include "sdk/ServerAnswer.h"
#include "sdk/VeloSDK_StringCallback.h"

namespace {
JavaClass Adverts() { return JavaBridge::Open("com.games.qv.sdks.ad.AdSDKApi"); }
} // namespace

void HuxSDK::ShowAdAndVideo(int position, Callback callback) {
    Log::error("ShowAdAndVideo>>>{}", position);
    if (JavaBridge::OnDevelopmentHost())
        return callback(true, position < 0 ? PushType::Video : PushType::AD, AdPlayResultCode::成功, 0);
    const JavaClass adverts = Adverts();
    if (!adverts) return;
    auto& receiver = VeloSDK_StringCallback::Create<PaxAdResultCallback>("AdCallback_");
    receiver.OnResultEvt = std::move(callback);
    adverts.call("ShowWithCallbackName", position, receiver.object().name);
}

bool HuxSDK::hasAdType(PushType type) {
    return JavaBridge::OnDevelopmentHost() || Adverts().ask("hasAdType", false, static_cast<int>(type));
}

std::vector<int> HuxSDK::getVideoDisplayPosInfo() {
    std::vector<int> positions;
    const Json answer = readJson(Adverts().ask<std::string>("getVideoPosInfo", ""));
    if (answer.is_array())
        for (const Json& one : answer)
            if (const auto position = readInt(asText(one))) positions.push_back(*position);
    return positions;
}

std::optional<PlayGameUserInfo> PlayGameUserInfo::Parse(const std::string& text) {
    const Json player = readJson(text);
    if (!player.is_object()) return {};
    return PlayGameUserInfo{memberText(player, "displayName"), memberText(player, "playerId"),
                            memberText(player, "name")};
}

void PaxAdResultCallback::Answer(const char* name, const std::string& text, bool success, AdPlayResultCode code) {
    Log::error("{}:{}", name, text);
    object().destroy();
    const HuxSDK::Callback callback = std::exchange(OnResultEvt, {});
    if (!callback) return;
    const auto cells = split(text, '_');
    const int type = readInt(cells[0]).value_or(static_cast<int>(PushType::Video));
    const float number = cells.size() > 1 ? readFloat(cells[1]).value_or(0) : 0;
    // An unbounded or meaningless number has no whole one.
    callback(success, static_cast<PushType>(type), code, number > 0 ? static_cast<int>(std::min(number, 1e9F)) : 0);
}
