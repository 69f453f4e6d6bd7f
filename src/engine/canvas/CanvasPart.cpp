#include "engine/canvas/CanvasPart.h"

#include "engine/Log.h"
#include "engine/SceneObject.h"
#include "engine/canvas/Rect.h"

#include <algorithm>

void CanvasPart::objectShown() {
    Rect* rect = object().rect();
    if (!rect) return Log::fault("{}: {} needs a Rect before it", object().path(), type().name);
    if (std::ranges::find(rect->parts_, Ref<CanvasPart>(this)) == rect->parts_.end()) rect->parts_.push_back(this);
}
