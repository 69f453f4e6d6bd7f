#pragma once
/// The ways to be the only one of a class. All of them belong to the running world and end with it.

#include "engine/World.h"

#include <string>
#include <utility>

/// A plain object, made on first use.
template <class T>
class Singleton {
public:
    static T& mInstance() {
        Singleton& one = world().only<T>();
        if (!std::exchange(one.begun_, true)) one.Init();
        return static_cast<T&>(one);
    }
    virtual ~Singleton() = default;

protected:
    /// Once, before the first use. It may use the instance itself.
    virtual void Init() {}

private:
    bool begun_ = false;
};

/// A component on the holder object that is never hidden and survives every scene change.
template <class T>
class DDOLSingleton : public Component {
public:
    static T& mInstance() {
        if (!instance_) {
            static const std::string HolderName = "Persistent";
            Ref<SceneObject> holder = world().objects.find(HolderName);
            if (!holder) {
                holder = SceneObject::create(HolderName);
                holder->keepAcrossScenes();
            }
            instance_ = holder->add<T>();
        }
        return *instance_;
    }

private:
    inline static Ref<T> instance_;
};

/// The component behind a static instance: the known one, else the first in the loaded scenes, else a new one on an
/// object of its own that survives scene changes.
template <class T>
T& findOrCreate(Ref<T>& known, const std::string& objectName) {
    if (!known) known = world().objects.first<T>();
    if (!known) {
        SceneObject& holder = SceneObject::create(objectName);
        holder.keepAcrossScenes();
        known = holder.add<T>();
    }
    return *known;
}

/// The one that content placed in a scene, remembered while it lives; empty when there is none.
template <class T>
Ref<T> findPlaced() {
    static Ref<T> known;
    if (!known) known = world().objects.first<T>();
    return known;
}

/// A component that content may place in a scene; without one it makes itself.
template <class T>
class SingleMono : public Component {
public:
    static T& Instance() { return findOrCreate(instance_, "(singleton) " + std::string(detail::typeName<T>())); }

private:
    inline static Ref<T> instance_;
};
