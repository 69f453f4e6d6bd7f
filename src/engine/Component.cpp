#include "engine/Component.h"

#include "engine/Log.h"
#include "engine/World.h"

void Component::setEnabled(bool enabled) {
    if (enabled_ == enabled) return;
    enabled_ = enabled;
    Objects& objects = world().objects;
    if (enabled)
        objects.enableComponent(*this);
    else
        objects.disableComponent(*this);
}

void Component::destroy() { world().objects.doom(*this); }

void Component::run(Sequence sequence) { world().sequences.start(*this, std::move(sequence)); }

void Component::stopSequences() { world().sequences.stop(*this); }

void Component::callLater(double seconds, std::function<void()> call) {
    world().sequences.callLater(*this, seconds, std::move(call));
}

void reportFailure(const Component* who, std::string_view callback, std::string_view cause) {
    if (who)
        Log::fault("{}: {}.{}: {}", who->object().path(), who->type().name, callback, cause);
    else
        Log::fault("{}: {}", callback, cause);
}
