#include "sdk/LAllianceAPI.h"

#include "engine/Log.h"
#include "sdk/LCorvalin.h"
#include "sdk/VeloSDK_StringCallback.h"

void LAllianceAPI::Call(const std::string& method, std::vector<JavaValue> arguments, OnText callback) {
    const JavaClass service = JavaBridge::Open("com/corvalin/gamecenter/sdk/offline/api/AllianceAPI");
    if (!service) {
        if (JavaBridge::OnDevice()) Log::error("Find AllianceAPI Error");
        if (callback) callback("");
        return;
    }
    const std::string receiver =
        callback ? LCorvalin::createCallback(method, std::move(callback)).object().name : std::string();
    arguments.emplace_back(receiver);
    service.callWith(method, arguments);
}
