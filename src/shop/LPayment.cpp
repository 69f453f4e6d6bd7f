#include "shop/LPayment.h"

#include "engine/World.h"
#include "sdk/LCorvalin.h"
#include "shop/LPaymentConfigManager.h"

static const Registered<LPayment> registered;

Ref<LPayment> LPayment::Instance() {
    static Ref<LPayment> instance;
    if (!instance) instance = world().objects.first<LPayment>();
    return instance;
}

void LPayment::onCreate() {
    object().keepAcrossScenes();
    paySDK = object().get<LPaymentSDK>();
    LCorvalin::Instance()->OnInit(*this, [this] {
        LPaymentConfigManager::Initialize();
        paySDK->initPaymentSDK();
    });
}
