#include "foundation/HideSelf.h"

static const Registered<HideSelf> registeredHideSelf;
