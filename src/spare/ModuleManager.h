#pragma once
#include "foundation/BaseUI.h"

#include <typeinfo>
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

/// The registered modules: one of each class, and any number under names of their own.
class ModuleManager : public Singleton<ModuleManager> {
public:
    /// The first module of a class or a name stays.
    void Register(BaseModule& module) { Register(typeid(module).name(), module); }
    void Register(const std::string& key, BaseModule& module) { dicModules.try_emplace(key, module); }
    /// Releases it too.
    void UnRegister(BaseModule& module);
    void UnRegister(const std::string& key);
    void UnRegisterAll();

    Ref<BaseModule> Get(const std::string& key) const {
        const auto found = dicModules.find(key);
        return found == dicModules.end() ? nullptr : found->second;
    }
    template <class T>
    Ref<T> Get() const {
        return dynamic_cast<T*>(Get(typeid(T).name()).get());
    }

private:
    std::unordered_map<std::string, Ref<BaseModule>> dicModules;
};
