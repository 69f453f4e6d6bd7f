#include "foundation/Refusal.h"

static const Registered<Refusal> registeredRefusal;
