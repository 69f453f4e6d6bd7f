#include "engine/animation/StateBehaviour.h"

#include "engine/SceneObject.h"
#include "engine/animation/Animator.h"

#include <algorithm>
#include <map>

namespace {
std::map<std::string, BehaviourType, std::less<>>& registry() {
    static std::map<std::string, BehaviourType, std::less<>> all;
    return all;
}
} // namespace

SceneObject& StateBehaviour::object() const { return animator_->object(); }

void StateBehaviour::showUntilExit(const Ref<SceneObject>& thing) {
    if (!thing) return;
    thing->show();
    // If a pool has given it to somebody else by then, it stays.
    untilExit([shown = Living(thing)] {
        if (shown) shown->hide();
    });
}

std::function<void()> StateBehaviour::takeLasting(const void* state) {
    const auto last = std::ranges::find(lasting_.rbegin(), lasting_.rend(), state, &Lasting::state);
    if (last == lasting_.rend()) return {};
    std::function<void()> undo = std::move(last->undo);
    lasting_.erase(std::next(last).base());
    return undo;
}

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
