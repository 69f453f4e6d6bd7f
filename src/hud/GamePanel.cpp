#include "hud/GamePanel.h"

static const Registered<GamePanel> registeredGamePanel;
