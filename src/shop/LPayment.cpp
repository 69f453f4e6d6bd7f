#include "shop/LPayment.h"

#include "foundation/Singleton.h"
#include "sdk/LCorvalin.h"
#include "shop/LPaymentConfigManager.h"

static const Registered<LPayment> registeredLPayment;

Ref<LPayment> LPayment::Instance() { return findPlaced<LPayment>(); }

void LPayment::onCreate() {
    object().keepAcrossScenes();
    paySDK = object().get<LPaymentSDK>();
    LCorvalin::Instance()->OnInit(*this, [this] {
        LPaymentConfigManager::Initialize();
        paySDK->initPaymentSDK();
    });
}
