#include "sdk/VeloSDK_StringCallback.h"

void VeloSDK_StringCallback::OnResult(const std::string& text) {
    const auto call = autoDestroy ? std::exchange(callback, {}) : callback;
    if (autoDestroy) {
        if (object().name.find("SDKLinkUI") != std::string::npos)
            destroy();
        else
            object().destroy();
    }
    if (call) call(text);
}
