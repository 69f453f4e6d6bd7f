#pragma once
#include "engine/Field.h"
#include "engine/Ref.h"

#include <charconv>
#include <concepts>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Animator;
class SceneObject;

namespace detail {

/// The text of one part of a state's name: a word or a number.
class NamePart {
public:
    NamePart(std::convertible_to<std::string_view> auto const& word) : text_(word) {}
    NamePart(std::integral auto number) : text_(digits_, std::to_chars(digits_, digits_ + 20, number).ptr - digits_) {}
    NamePart(const NamePart&) = delete;
    operator std::string_view() const { return text_; }

private:
    char digits_[20];
    std::string_view text_;
};

inline bool takePrefix(std::string_view& text, std::string_view prefix) {
    if (!text.starts_with(prefix)) return false;
    text.remove_prefix(prefix.size());
    return true;
}

} // namespace detail

/// What an animator plays: the state and how far its clip has come. A kept copy stays as it was taken.
struct StateInfo {
    std::string_view name; ///< lasts as long as the program; empty before the first state
    double time = 0;       ///< in rounds of the clip: 1 when it has played once, then on past it, looped or not
    double length = 0;     ///< seconds of a round at speed 1
    bool loops = false;

    /// Tests the name, which may come in parts: `state.is("Skill", CurSkill, "Middle")`.
    template <class... Part>
    bool is(const Part&... part) const {
        std::string_view rest = name;
        return (detail::takePrefix(rest, detail::NamePart(part)) && ...) && rest.empty();
    }
};

/// What a body does while its animator is in a state. It sits on a state of the graph, or on a group, which shares one
/// object. Each animator has objects of its own, made with the fields that the graph's file sets; they last until the
/// animator gets another graph, so what a behaviour finds out once stays known.
class StateBehaviour {
public:
    virtual ~StateBehaviour() = default;

    virtual void onEnter(Animator&, const StateInfo&) {}
    virtual void onFrame(Animator&, const StateInfo&) {} ///< from the step after the one that enters
    virtual void onExit(Animator&, const StateInfo&) {}  ///< however the state ends, also when the object is hidden

protected:
    Animator& animator() const { return *animator_; }
    SceneObject& object() const; ///< the animator's

    /// Undoes what a callback has begun, right after the exit of the state that it was called for: however that is
    /// left, nothing stays behind. The last one comes first.
    void untilExit(std::function<void()> undo) { lasting_.push_back({during_, std::move(undo)}); }
    /// Shows something for as long as the state lasts; nothing does nothing.
    void showUntilExit(const Ref<SceneObject>& thing);

private:
    friend class Animator;
    struct Lasting {
        const void* state;
        std::function<void()> undo;
    };
    std::function<void()> takeLasting(const void* state); ///< the last one of a state, or none

    Animator* animator_ = nullptr;
    const void* during_ = nullptr; ///< the state that it is called for: a group has several, which a blend overlaps
    std::vector<Lasting> lasting_;
};

/// What the engine knows of a behaviour class.
struct BehaviourType {
    std::string name;
    std::unique_ptr<StateBehaviour> (*make)() = nullptr;
    std::vector<Field> fields;
    std::string enter, frame, exit; ///< what its callbacks are called in reports

    /// The registered class of that name, or null.
    static const BehaviourType* named(std::string_view name);
    static void add(BehaviourType type);

    std::unique_ptr<StateBehaviour> copy(StateBehaviour& original) const;
};

/// Lets graphs name these behaviours. One line in the source file:
///
///     static const RegisteredBehaviour<BiteDog, HoldDog> registeredBiteDog;
template <class... T>
class RegisteredBehaviour {
public:
    RegisteredBehaviour() { (add<T>(), ...); }

private:
    template <class One>
    static void add() {
        BehaviourType type;
        type.name = detail::typeName<One>();
        type.name.erase(0, type.name.rfind(':') + 1);
        type.make = []() -> std::unique_ptr<StateBehaviour> { return std::make_unique<One>(); };
        detail::FieldLister<StateBehaviour> lister{type.fields};
        detail::listFieldsOf<One, void>(lister);
        BehaviourType::add(std::move(type));
    }
};
