#include "engine/canvas/CanvasPart.h"

#include "engine/Lists.h"
#include "engine/Log.h"
#include "engine/SceneObject.h"
#include "engine/canvas/Rect.h"

void CanvasPart::objectShown() {
    Rect* rect = object().rect();
    if (!rect) return Log::fault("{}: {} needs a Rect before it", object().path(), type().name);
    addOnce(rect->parts_, Ref<CanvasPart>(this));
}
