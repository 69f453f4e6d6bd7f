#pragma once
#include "engine/SceneObject.h"
#include "sdk/JavaBridge.h"

/// Waits on an object of its own for the answer to one request.
class VeloSDK_StringCallback : public Component, public JavaListener {
public:
    std::function<void(const std::string&)> callback;
    bool autoDestroy = true; ///< hears one answer and goes

    /// The Java side's message.
    void OnResult(const std::string& text);

    /// Makes a receiver with a name that no other request has.
    template <class T = VeloSDK_StringCallback>
    static T& Create(const std::string& tag) {
        static std::uint64_t requests = 0;
        SceneObject& receiver = SceneObject::create(tag + std::to_string(++requests));
        receiver.keepAcrossScenes();
        return receiver.add<T>();
    }

    OPERATIONS(VeloSDK_StringCallback, OnResult)
};
