#include "spare/ModuleManager.h"

void BaseModule::Load() {
    if (objectState != EnumObjectState::Initial) return;
    SetObjectState(EnumObjectState::Loading);
    if (mAutoRegister) {
        ModuleManager::mInstance().Register(*this);
        isRegistered = true;
    }
    OnLoad();
    SetObjectState(EnumObjectState::Ready);
}

void BaseModule::Release() {
    if (objectState == EnumObjectState::Disabled) return;
    SetObjectState(EnumObjectState::Disabled);
    if (std::exchange(isRegistered, false)) ModuleManager::mInstance().UnRegister(*this);
    OnRelease();
}

void BaseModule::SetObjectState(EnumObjectState state) {
    const EnumObjectState old = std::exchange(objectState, state);
    StateChanged(*this, state, old);
    OnStateChanged(state, old);
}

void ModuleManager::UnRegister(BaseModule& module) {
    const std::string key = typeid(module).name();
    if (Get(key) == Ref<BaseModule>(module)) UnRegister(key);
}

void ModuleManager::UnRegister(const std::string& key) {
    const Ref<BaseModule> module = Get(key);
    dicModules.erase(key);
    if (module) module->Release();
}

void ModuleManager::UnRegisterAll() {
    for (const auto& [key, module] : std::exchange(dicModules, {}))
        if (module) module->Release();
}
