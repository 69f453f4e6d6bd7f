/*
 * Stays alive across scenes, picks up the payment component beside it, and leaves the rest of the
 * start to a callback from `LCorvalin`.
 */
#include "sdk/LPayment.h"

#include "foundation/Singleton.h"
#include "progress/LPaymentConfigManager.h"
#include "sdk/LCorvalin.h"

static const Registered<LPayment> registeredLPayment;

Ref<LPayment> LPayment::Instance() { return findPlaced<LPayment>(); }

void LPayment::onCreate() {
    object().keepAcrossScenes();
    paySDK = object().get<LPaymentSDK>();
    // `LCorvalin` must exist by now, as its instance is used untested.
    LCorvalin::Instance()->OnInit(*this, [this] {
        LPaymentConfigManager::Initialize();
        paySDK->initPaymentSDK();
    });
}
