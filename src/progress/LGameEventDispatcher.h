#pragma once
#include "engine/Ref.h"
#include "progress/LGameEvent.h"

#include <unordered_map>
#include <vector>

/// Tells events to those who listen for their kind, in the order in which they began to:
///
///     LGameEventDispatcher::addListener<&LLogSender::OnItemCountChanged>(*this);
///
/// A listener may begin and end listening, and raise events, while it is being told; what it changes holds from the
/// next event on. One that is gone is left out.
class LGameEventDispatcher {
public:
    /// Adding a function of an object a second time changes nothing.
    template <auto Handler, class Listener>
    static void addListener(Listener& listener) {
        add(tagOf(Handler), {&listener, call<Listener, Handler>});
    }
    template <auto Handler, class Listener>
    static void removeListener(Listener& listener) {
        remove(tagOf(Handler), {&listener, call<Listener, Handler>});
    }

    static void dispatcherEvent(const LGameEvent& event);

private:
    struct OnEvent {
        Ref<Object> listener;
        void (*call)(Object& listener, const LGameEvent& event);
        bool operator==(const OnEvent&) const = default;
    };
    struct Change {
        std::string_view tag;
        OnEvent handler;
    };

    template <class C, class Event>
    static constexpr std::string_view tagOf(void (C::*)(const Event&)) {
        return Event::EVENT_TAG;
    }
    template <class C, class Event>
    static void tell(C& listener, void (C::*handler)(const Event&), const LGameEvent& event) {
        (listener.*handler)(static_cast<const Event&>(event));
    }
    template <class Listener, auto Handler>
    static void call(Object& listener, const LGameEvent& event) {
        tell(static_cast<Listener&>(listener), Handler, event);
    }

    static void add(std::string_view tag, const OnEvent& handler);
    static void remove(std::string_view tag, const OnEvent& handler);
    void applyChanges();

    std::unordered_map<std::string_view, std::vector<OnEvent>> events_;
    std::vector<Change> toAdd_, toRemove_; ///< asked for while an event is being told
    int dispatching_ = 0;                  ///< events being told, one inside the other
};
