#pragma once
#include "sdk/LPaymentSDK.h"

/// The deal manager: has the price table read when the maker's SDK starts, and holds the way to the payment service.
class LPayment : public Component {
public:
    static Ref<LPayment> Instance();

    Ref<LPaymentSDK> paySDK; ///< on the same object

    void onCreate() override;
};
