#pragma once
#include "foundation/Singleton.h"

/// The host of timed sequences that must finish even when the panel or the scene that asked for them is gone.
class CoroutineController : public DDOLSingleton<CoroutineController> {};
