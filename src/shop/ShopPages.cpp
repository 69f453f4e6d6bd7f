#include "shop/PanelShop.h"
#include "shop/PanelTanChu.h"

static const Registered<PanelShop, PanelTanChu> registeredPanelShop;
