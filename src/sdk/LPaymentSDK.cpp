/*
 * Puts questions and orders to the Java payment class through one handle. The const queries can't
 * open that handle themselves, so they count on `initPaymentSDK` or another opening call having
 * run before. Away from a device, the carrier checks, the exit and the texts have local
 * substitutes.
 */
#include "sdk/LPaymentSDK.h"

#include "engine/World.h"
#include "sdk/LLog.h"

#include <fmt/core.h>

static const Registered<LPaymentSDK> registeredLPaymentSDK;

void LPaymentSDK::Open() { mJavaClass = JavaBridge::Open("com.corvalin.PaymentSdkV2.PaymentCorvalin"); }

void LPaymentSDK::initPaymentSDK() {
    Open();
    mJavaClass.call("onCreate", JavaActivity());
}

bool LPaymentSDK::IsCardOf(const char* carrier, const char* method, bool onDevelopmentHost) const {
    // Answers from the component's own switches before Java is touched.
    if (JavaBridge::OnDevelopmentHost()) return onDevelopmentHost;
    const bool isIt = mJavaClass.ask(method, false);
    // Logged only with an open class, so that the default isn't reported as the phone's answer.
    if (mJavaClass) LLog::d(fmt::format("当前使用的{}{}卡", isIt ? "是" : "不是", carrier));
    return isIt;
}

bool LPaymentSDK::IsCUCard() { return JavaBridge::OnDevelopmentHost() ? mIsCUCardPC : GetPhoneCardSymbol() == "CU"; }

const std::string& LPaymentSDK::GetPhoneCardSymbol() {
    // Empty also means "not asked yet": an empty answer is asked for again at the next call, any
    // other is kept.
    if (phoneCardSymbl.empty()) phoneCardSymbl = mJavaClass.ask<std::string>("getPcardType", "", JavaActivity());
    return phoneCardSymbl;
}

void LPaymentSDK::SetMobileNet(bool isOpen) const { mJavaClass.call("setMobileNet", JavaActivity(), isOpen); }

void LPaymentSDK::exitGame() {
    if (!JavaBridge::OnDevice()) return world().quit();
    // Opened here as well, so leaving the game doesn't depend on `initPaymentSDK` having run.
    Open();
    mJavaClass.call("exitGame", JavaActivity());
}

bool LPaymentSDK::HaveMoreGame() const { return mJavaClass.ask("haveMoreGame", false); }

void LPaymentSDK::StartMoreGame() {
    Open();
    mJavaClass.call("startMoreGame", JavaActivity());
}

bool LPaymentSDK::IsOpenMusic() const { return mJavaClass.ask("isMusicon", true); }

std::string LPaymentSDK::GetAbout() const {
    return JavaBridge::OnDevice() ? mJavaClass.ask<std::string>("getaboutstr", "") : "这里是关于信息文本";
}

std::string LPaymentSDK::GetHelp() const {
    return JavaBridge::OnDevice() ? mJavaClass.ask<std::string>("gethelpstr", "") : "这里是帮助信息文本";
}
