#include "sdk/JavaBridge.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "sdk/JavaStandIn.h"

JavaResult JavaClass::reach(const std::string& method, const std::vector<JavaValue>& arguments) const {
    JavaResult result = side_->call(name_, method, arguments);
    if (!result.error.empty()) Log::error("{}: {}.{}", result.error, name_, method);
    return result;
}

JavaBridge::JavaBridge() : side(std::make_unique<JavaStandIn>()) {}

JavaBridge& JavaBridge::Instance() { return world().only<JavaBridge>(); }

JavaClass JavaBridge::Open(const std::string& className) {
    JavaBridge& bridge = Instance();
    if (bridge.mode != RunMode::Device || !bridge.side->hasClass(className)) return {};
    return {*bridge.side, className};
}

bool JavaBridge::Send(const std::string& objectName, const std::string& operation, const std::string& text) {
    const Ref<SceneObject> receiver = world().objects.find(objectName);
    if (receiver)
        for (Component* one : receiver->components()) {
            if (!dynamic_cast<JavaListener*>(one)) continue;
            bool isTaken = true; // also when it fails
            guarded(one, operation,
                    [&] { isTaken = one->type().call(*one, operation, text) || one->type().call(*one, operation); });
            if (isTaken) return true;
        }
    Log::warning("a message \"{}\" for \"{}\" found nobody", operation, objectName);
    return false;
}
