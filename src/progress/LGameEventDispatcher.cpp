#include "progress/LGameEventDispatcher.h"

#include "engine/Lists.h"
#include "engine/World.h"

void LGameEventDispatcher::add(std::string_view tag, const OnEvent& handler) {
    auto& hub = world().only<LGameEventDispatcher>();
    hub.toAdd_.push_back({tag, handler});
    if (hub.dispatching_ == 0) hub.applyChanges();
}

void LGameEventDispatcher::remove(std::string_view tag, const OnEvent& handler) {
    auto& hub = world().only<LGameEventDispatcher>();
    hub.toRemove_.push_back({tag, handler});
    if (hub.dispatching_ == 0) hub.applyChanges();
}

void LGameEventDispatcher::applyChanges() {
    for (const Change& one : toAdd_) {
        auto& handlers = events_[one.tag];
        std::erase_if(handlers, [](const OnEvent& old) { return !old.listener; });
        addOnce(handlers, one.handler);
    }
    for (const Change& one : toRemove_) std::erase(events_[one.tag], one.handler);
    toAdd_.clear();
    toRemove_.clear();
}

void LGameEventDispatcher::dispatcherEvent(const LGameEvent& event) {
    auto& hub = world().only<LGameEventDispatcher>();
    struct Telling {
        LGameEventDispatcher& hub;
        explicit Telling(LGameEventDispatcher& its) : hub(its) { ++hub.dispatching_; }
        ~Telling() {
            if (--hub.dispatching_ == 0) hub.applyChanges();
        }
    } telling(hub);

    // A failing listener is reported; the others hear the event all the same, and so does who raised it go on.
    for (const OnEvent& handler : hub.events_[event._TAG])
        if (Object* listener = handler.listener.get())
            guarded(dynamic_cast<Component*>(listener), event._TAG, [&] { handler.call(*listener, event); });
}
