#include "engine/canvas/Image.h"

#include "engine/SceneObject.h"
#include "engine/canvas/Rect.h"

static const Registered<Image> registeredImage;

void Image::takeNaturalSize() {
    if (sprite && object().rect()) object().rect()->setSize(sprite->size);
}
