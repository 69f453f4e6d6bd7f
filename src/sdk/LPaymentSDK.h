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

    /// The phone's card is China Telecom's, China Mobile's or China Unicom's.
    bool IsCTCard() const { return IsCardOf("电信", "isCT", mIsCTCardPC); }
    bool IsCMCard() const { return IsCardOf("移动", "isCMuser", mIsCMUserPC); }
    bool IsCUCard();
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
    bool IsCardOf(const char* carrier, const char* method, bool onDevelopmentHost) const;

    JavaClass mJavaClass;
    std::string phoneCardSymbl;
};
