#include "sdk/UserJumpAPI.h"

#include "sdk/JavaBridge.h"

namespace {
void Jump(const char* page) { JavaBridge::Open("com.corvalin.gamecenter.sdk.offline.api.SdkAPI").call(page); }
} // namespace

void UserJumpAPI::jumpUserprivacyPage() { Jump("jumpUserprivacyPage"); }
void UserJumpAPI::jumpUserServerPage() { Jump("jumpUserServerPage"); }
