#include "foundation/ModuleManager.h"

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
    for (const StateChangedEvent& changed : std::vector(StateChanged)) changed(*this, state, old);
    OnStateChanged(state, old);
}

void ModuleManager::UnRegister(BaseModule& module) {
    const auto found = dicModules.find(typeid(module));
    if (found == dicModules.end() || found->second != Ref<BaseModule>(module)) return;
    dicModules.erase(found);
    module.Release();
}

void ModuleManager::UnRegisterAll() {
    while (!dicModules.empty()) {
        const Ref<BaseModule> module = dicModules.begin()->second;
        dicModules.erase(dicModules.begin());
        if (module) module->Release();
    }
}
