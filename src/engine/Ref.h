#pragma once
/// Weak references. Whatever can be referred to derives from `Object`; a `Ref` to it is empty once it is gone.

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>

/// Thrown when an empty `Ref` is used. The engine catches it at the callback that ran into it.
struct EmptyRef : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// The place of an object in the table of living ones; a later object in the same place has another generation.
struct ObjectHandle {
    std::uint32_t slot = 0;
    std::uint32_t generation = 0;

    bool alive() const { return generation != 0 && generations[slot] == generation; }
    bool operator==(const ObjectHandle&) const = default;

    static ObjectHandle take();
    void release();

private:
    static std::uint32_t* generations;
};

/// Anything a `Ref` can point at.
class Object {
public:
    Object() : handle_(ObjectHandle::take()) {}
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object() { forget(); }

    ObjectHandle handle() const { return handle_; }

protected:
    /// Empties every `Ref` to this, before the memory goes.
    void forget() { handle_.release(); }

private:
    ObjectHandle handle_;
};

namespace detail {
template <class T>
constexpr std::string_view typeName() {
    constexpr std::string_view text = __PRETTY_FUNCTION__;
    constexpr std::size_t start = text.find("T = ") + 4;
    return text.substr(start, text.find_first_of(";]", start) - start);
}
[[noreturn]] void throwEmptyRef(std::string_view type);
} // namespace detail

/// A weak handle: everything kept longer than the running call is one. Using it while empty throws.
template <class T>
class Ref {
public:
    using Target = T;

    Ref() = default;
    Ref(std::nullptr_t) {}

    template <class U>
    requires std::convertible_to<U*, T*> Ref(U* object) : object_(object) {
        if (!object) return;
        if constexpr (std::derived_from<U, Object>)
            handle_ = object->Object::handle(); // a class may have a field of that name
        else
            handle_ = dynamic_cast<const Object&>(*object).handle();
    }

    template <class U>
    requires std::convertible_to<U*, T*> Ref(U& object) : Ref(&object) {}

    template <class U>
    requires(!std::same_as<U, T> && std::convertible_to<U*, T*>) Ref(const Ref<U>& other)
        : object_(other.get()), handle_(other.handle()) {}

    /// The object, or null when it is gone. Good until the end of the frame.
    T* get() const { return handle_.alive() ? object_ : nullptr; }
    explicit operator bool() const { return handle_.alive(); }

    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!handle_.alive()) detail::throwEmptyRef(detail::typeName<T>());
        return *object_;
    }

    ObjectHandle handle() const { return handle_; }

    /// Two empty ones are equal, whatever they pointed at.
    template <class U>
    bool operator==(const Ref<U>& other) const {
        return handle_ == other.handle() || (!handle_.alive() && !other.handle().alive());
    }
    bool operator==(std::nullptr_t) const { return !handle_.alive(); }

private:
    T* object_ = nullptr;
    ObjectHandle handle_;
};

template <class T>
Ref(T*) -> Ref<T>;
template <class T>
Ref(T&) -> Ref<T>;

/// A reference that content must set; a plain `Ref` may stay empty.
template <class T>
class Need : public Ref<T> {
public:
    using Ref<T>::Ref;
    Need(const Ref<T>& other) : Ref<T>(other) {}
};
