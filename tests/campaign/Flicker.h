#pragma once
#include "platform/PictureFile.h"

#include <string>

/// Takes a picture of the running world. Surfaces that lie in one plane fight for it: rounding decides from pixel to
/// pixel which of them shows, and in motion they flicker. Where that can be seen, it is a fault, and a picture in
/// build/pictures/flicker marks these pixels.
Picture takePicture(const std::string& of);
