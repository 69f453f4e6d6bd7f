#include "shop/PanelGift.h"
#include "shop/PanelShop.h"
#include "shop/PanelTanChu.h"

static const Registered<PanelGift, PanelShop, PanelTanChu> registeredPanelShop;
