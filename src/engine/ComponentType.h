#pragma once
#include "engine/Component.h"
#include "engine/Field.h"

#include <string>
#include <vector>

/// What the engine knows of a component class: how to make one, its fields and operations, which callbacks it has.
class ComponentType {
public:
    enum Callback : std::uint32_t {
        Frame = 1 << 0,
        LateFrame = 1 << 1,
        PhysicsStep = 1 << 2,
        Start = 1 << 3,
        TriggerEnter = 1 << 4,
        TriggerStay = 1 << 5,
        TriggerExit = 1 << 6,
        PointerDown = 1 << 7,
        PointerUp = 1 << 8,
        Click = 1 << 9,
        PointerEnter = 1 << 10,
        PointerExit = 1 << 11,
        DragStart = 1 << 12,
        Drag = 1 << 13,
        DragEnd = 1 << 14,
        Pause = 1 << 15,
        Quit = 1 << 16,
    };

    std::string name;
    Component* (*make)() = nullptr;                   ///< none for what others only have in common
    bool (*includes)(const Component& one) = nullptr; ///< itself and what is derived from it
    int frameOrder = 0;
    std::uint32_t callbacks = 0;
    std::vector<Field> fields;
    std::vector<Operation> operations;

    bool has(Callback callback) const { return callbacks & callback; }
    const Field* field(std::string_view fieldName) const;

    /// The registered class of that name, or null. Only classes with a `Registered` can be made by name.
    static const ComponentType* named(std::string_view name);
    static std::vector<const ComponentType*> registered();

    /// Calls a listed operation by name; false when there is none that takes this kind of argument.
    bool call(Component& on, std::string_view operation) const;
    bool call(Component& on, std::string_view operation, int argument) const;
    bool call(Component& on, std::string_view operation, const std::string& argument) const;

private:
    template <class... T>
    friend class Registered;
    static void add(const ComponentType& type);
};

namespace detail {

struct ComponentOperationLister {
    std::vector<Operation>& operations;
    template <auto Function>
    void add(const char* name) {
        operations.push_back(makeOperation<Function>(name));
    }
};

template <class T>
std::uint32_t overriddenCallbacks() {
    std::uint32_t found = 0;
// An inherited callback still has the type of Component's; an overridden one has another or is not accessible.
#define OVERRIDES(function, signature, callback)                                                                       \
    if constexpr (!requires { requires std::same_as<decltype(&T::function), void(Component::*) signature>; })          \
        found |= ComponentType::callback;
    OVERRIDES(onFrame, (), Frame)
    OVERRIDES(onLateFrame, (), LateFrame)
    OVERRIDES(onPhysicsStep, (), PhysicsStep)
    OVERRIDES(onStart, (), Start)
    OVERRIDES(onTriggerEnter, (SceneObject&), TriggerEnter)
    OVERRIDES(onTriggerStay, (SceneObject&), TriggerStay)
    OVERRIDES(onTriggerExit, (SceneObject&), TriggerExit)
    OVERRIDES(onPointerDown, (PointerEvent&), PointerDown)
    OVERRIDES(onPointerUp, (PointerEvent&), PointerUp)
    OVERRIDES(onClick, (PointerEvent&), Click)
    OVERRIDES(onPointerEnter, (PointerEvent&), PointerEnter)
    OVERRIDES(onPointerExit, (PointerEvent&), PointerExit)
    OVERRIDES(onDragStart, (PointerEvent&), DragStart)
    OVERRIDES(onDrag, (PointerEvent&), Drag)
    OVERRIDES(onDragEnd, (PointerEvent&), DragEnd)
    OVERRIDES(onPause, (bool), Pause)
    OVERRIDES(onQuit, (), Quit)
#undef OVERRIDES
    return found;
}

template <class T>
ComponentType describeComponent() {
    ComponentType type;
    type.name = typeName<T>();
    type.name.erase(0, type.name.rfind(':') + 1);
    if constexpr (!std::is_abstract_v<T>) type.make = [] { return static_cast<Component*>(new T); };
    type.includes = [](const Component& one) { return dynamic_cast<const T*>(&one) != nullptr; };
    type.frameOrder = T::frameOrder;
    type.callbacks = overriddenCallbacks<T>();
    FieldLister<Component> fields{type.fields};
    listFieldsOf<T, void>(fields);
    ComponentOperationLister operations{type.operations};
    listOperationsOf<T, void>(operations);
    return type;
}

} // namespace detail

template <class T>
const ComponentType& componentType() {
    static const ComponentType type = detail::describeComponent<T>();
    return type;
}

/// Lets content name these classes. One line in the class's source file:
///
///     static const Registered<Dog> registeredDog;
template <class... T>
class Registered {
public:
    Registered() { (ComponentType::add(componentType<T>()), ...); }
};
