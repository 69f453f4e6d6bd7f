#include "shop/PanelGift.h"
#include "shop/PanelShop.h"

static const Registered<PanelGift, PanelShop> registeredPanelShop;
