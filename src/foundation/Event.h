#pragma once
#include "engine/Component.h"

#include <functional>
#include <vector>

/// Something that others can wait to hear of. A handler belongs to a component and ends with it.
template <class... Args>
class Event {
public:
    using Handler = std::function<void(Args...)>;

    void add(const Component& listener, Handler handler) { handlers_.push_back({listener, std::move(handler)}); }
    void remove(const Component& listener) {
        std::erase_if(handlers_, [&](const Entry& one) { return one.listener.get() == &listener; });
    }

    /// Tells everybody who listens now.
    void operator()(Args... args) {
        std::erase_if(handlers_, [](const Entry& one) { return !one.listener; });
        for (const Entry& one : std::vector(handlers_))
            if (one.listener) guarded(one.listener.get(), "event", [&] { one.handler(args...); });
    }

private:
    struct Entry {
        Ref<const Component> listener;
        Handler handler;
    };
    std::vector<Entry> handlers_;
};
