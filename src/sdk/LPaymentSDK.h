#pragma once
#include "engine/SceneObject.h"
#include "sdk/JavaBridge.h"

/// What the payment service's Java class offers besides paying: the phone's carrier, the exit dialog, the sound default
/// and some texts. Reached as `LPayment::Instance()->paySDK`.
class LPaymentSDK : public Component {
public:
    // The carriers' answers on a development host.
    bool mIsCTCardPC = false, mIsCMUserPC = false, mIsCUCardPC = false;

    void initPaymentSDK();

    bool IsCTCard() const; ///< the phone's card is China Telecom's,
    bool IsCMCard() const; ///< China Mobile's,
    bool IsCUCard();       ///< or China Unicom's
    const std::string& GetPhoneCardSymbol();

    void SetMobileNet(bool isOpen) const;
    /// Asks the player and ends the game; elsewhere than on a device it ends at once.
    void exitGame();
    bool HaveMoreGame() const;
    void StartMoreGame();
    bool IsOpenMusic() const; ///< sound begins switched on
    std::string GetAbout() const;
    std::string GetHelp() const;

    FIELDS(LPaymentSDK, mIsCTCardPC, mIsCMUserPC, mIsCUCardPC)

private:
    void Open();

    JavaClass mJavaClass;
    std::string phoneCardSymbl;
};
