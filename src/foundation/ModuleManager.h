#pragma once
#include "foundation/BaseUI.h"

#include <typeindex>
#include <unordered_map>

/// A part of the game that is loaded and released as a whole. A released one can't be loaded again.
class BaseModule : public Object {
public:
    Event<BaseModule&, EnumObjectState, EnumObjectState> StateChanged; ///< with the new state and the old one

    bool mAutoRegister = false; ///< whether loading also registers it

    EnumObjectState mObjectState() const { return objectState; }
    bool mHasRegistered() const { return isRegistered; }

    void Load();
    void Release();

protected:
    virtual void OnLoad() {}
    virtual void OnRelease() {}
    virtual void OnStateChanged(EnumObjectState /*newState*/, EnumObjectState /*oldState*/) {}

private:
    void SetObjectState(EnumObjectState state);

    EnumObjectState objectState = EnumObjectState::Initial;
    bool isRegistered = false;
};

/// The registered modules, one of each class.
class ModuleManager : public Singleton<ModuleManager> {
public:
    /// The first module of a class stays.
    void Register(BaseModule& module) { dicModules.try_emplace(typeid(module), module); }
    /// Releases it too.
    void UnRegister(BaseModule& module);
    void UnRegisterAll();

    template <class T>
    Ref<T> Get() const {
        const auto found = dicModules.find(typeid(T));
        return found == dicModules.end() ? nullptr : dynamic_cast<T*>(found->second.get());
    }

private:
    std::unordered_map<std::type_index, Ref<BaseModule>> dicModules;
};
