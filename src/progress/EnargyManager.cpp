#include "progress/EnargyManager.h"

static const Registered<EnargyManager> registered;

Ref<EnargyManager> EnargyManager::self;
