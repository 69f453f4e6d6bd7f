#include "engine/animation/StateBehaviour.h"

#include "engine/animation/Animator.h"

#include <map>

namespace {
std::map<std::string, BehaviourType, std::less<>>& registry() {
    static std::map<std::string, BehaviourType, std::less<>> all;
    return all;
}
} // namespace

SceneObject& StateBehaviour::object() const { return animator_->object(); }

const BehaviourType* BehaviourType::named(std::string_view name) {
    const auto found = registry().find(name);
    return found == registry().end() ? nullptr : &found->second;
}

void BehaviourType::add(BehaviourType type) {
    type.enter = type.name + ".onEnter";
    type.frame = type.name + ".onFrame";
    type.exit = type.name + ".onExit";
    registry().emplace(type.name, std::move(type));
}

std::unique_ptr<StateBehaviour> BehaviourType::copy(StateBehaviour& original) const {
    std::unique_ptr<StateBehaviour> made = make();
    const Copier copier;
    for (const Field& field : fields) field.kind->copy(field.at(&original), field.at(made.get()), copier);
    return made;
}
