#pragma once
/// The one list of a class's fields: loading, copying and checking content all use it.
///
///     class Dog : public Enemy {
///         float biteSpeed = 1;
///         FIELDS(Dog, biteSpeed)
///     };
///
/// What the base classes list comes first. Records list theirs the same way. `OPERATIONS` lists the member functions
/// that content and outside messages may call by name: without a parameter, or with an int or a text.

#include <type_traits>

namespace detail {

// Which list a call means is settled by overload resolution: the nearest class that has one, the skipped one excluded.
template <class T>
struct Skip {};
template <class T>
struct Except {
    template <class S>
    requires(!std::is_same_v<S, T>) Except(Skip<S>) {}
};

template <class T, class Skipped, class List>
void listFieldsOf(List& list) {
    if constexpr (requires { listFields(list, static_cast<T*>(nullptr), Skip<Skipped>{}); })
        listFields(list, static_cast<T*>(nullptr), Skip<Skipped>{});
}
template <class T, class Skipped, class List>
void listOperationsOf(List& list) {
    if constexpr (requires { listOperations(list, static_cast<T*>(nullptr), Skip<Skipped>{}); })
        listOperations(list, static_cast<T*>(nullptr), Skip<Skipped>{});
}

} // namespace detail

#define FIELDS(Class, ...)                                                                                             \
    template <class List>                                                                                              \
    friend void listFields(List& list, Class*, detail::Except<Class>) {                                                \
        detail::listFieldsOf<Class, Class>(list);                                                                      \
        __VA_OPT__(EACH_FIELD_EXPAND(EACH_FIELD(Class, __VA_ARGS__)))                                                  \
    }

#define OPERATIONS(Class, ...)                                                                                         \
    template <class List>                                                                                              \
    friend void listOperations(List& list, Class*, detail::Except<Class>) {                                            \
        detail::listOperationsOf<Class, Class>(list);                                                                  \
        __VA_OPT__(EACH_FIELD_EXPAND(EACH_FIELD(Class, __VA_ARGS__)))                                                  \
    }

// Repeats for each name; the nesting allows for some 1,000 of them.
#define EACH_FIELD(Class, name, ...)                                                                                   \
    list.template add<&Class::name>(#name);                                                                            \
    __VA_OPT__(EACH_FIELD_AGAIN EACH_FIELD_PAUSE()(Class, __VA_ARGS__))
#define EACH_FIELD_AGAIN() EACH_FIELD
#define EACH_FIELD_PAUSE() ()
#define EACH_FIELD_EXPAND(...)                                                                                         \
    EACH_FIELD_EXPAND4(EACH_FIELD_EXPAND4(EACH_FIELD_EXPAND4(EACH_FIELD_EXPAND4(__VA_ARGS__))))
#define EACH_FIELD_EXPAND4(...)                                                                                        \
    EACH_FIELD_EXPAND3(EACH_FIELD_EXPAND3(EACH_FIELD_EXPAND3(EACH_FIELD_EXPAND3(__VA_ARGS__))))
#define EACH_FIELD_EXPAND3(...)                                                                                        \
    EACH_FIELD_EXPAND2(EACH_FIELD_EXPAND2(EACH_FIELD_EXPAND2(EACH_FIELD_EXPAND2(__VA_ARGS__))))
#define EACH_FIELD_EXPAND2(...)                                                                                        \
    EACH_FIELD_EXPAND1(EACH_FIELD_EXPAND1(EACH_FIELD_EXPAND1(EACH_FIELD_EXPAND1(__VA_ARGS__))))
#define EACH_FIELD_EXPAND1(...) EACH_FIELD_EXPAND0(EACH_FIELD_EXPAND0(EACH_FIELD_EXPAND0(__VA_ARGS__)))
#define EACH_FIELD_EXPAND0(...) __VA_ARGS__
