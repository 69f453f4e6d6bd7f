/*
 * Gives each publishing channel a class behind one interface, chosen by `VeloSDKFactory`. A
 * channel overrides only the steps it treats differently; otherwise login, account switch and
 * pause do nothing. `Init` is where a channel gets the Java class that its later calls go through,
 * so it has to run before them.
 */
#include "sdk/VeloSDKInstance.h"

#include "engine/Log.h"
#include "sdk/LCorvalin.h"
#include "sdk/LLog.h"
#include "sdk/LPayment.h"
#include "sdk/LPaymentSDK.h"

// Channels without an `Init` of their own, such as PPS, get the maker's own class here.
void VeloSDKInstance::Init() { mJavaClass = LCorvalin::Instance()->GetSDKJavaClass(); }

void VeloSDKInstance::ExitGame() {
    // Does nothing when no `LPayment` is placed or it has no payment component. No channel here
    // overrides this, so they all leave the game by the payment service's dialog.
    if (const Ref<LPayment> deals = LPayment::Instance(); deals && deals->paySDK) deals->paySDK->exitGame();
}

namespace {

bool IsLandscape() { return LCorvalin::Instance()->isLandscape(); }

// The screen's orientation goes along with the login; Baidu's class takes it at `init` instead.
class LQihooSDKInstance : public VeloSDKInstance {
    void Init() override {
        LLog::d("Init QihooSDK");
        mJavaClass = JavaBridge::Open("com.corvalin.sdk360.api.SDK360API");
        LLog::d("mJavaClass:" + mJavaClass.name());
        LLog::d("Init QihooSDK Start");
        mJavaClass.call("init", JavaActivity());
        LLog::d("Init QihooSDK End");
    }
    void Login() override { mJavaClass.call("isLandScapeLogin", IsLandscape()); }
};

// Has no login step, but is the one channel here that passes a pause on to Java.
class LBaiduSDKInstance : public VeloSDKInstance {
    void Init() override {
        Log::info("BaiduSDKInstance:{}", IsLandscape() ? "True" : "False");
        mJavaClass = JavaBridge::Open("com.corvalin.baidusdk.api.BaiDuSDKAPI");
        mJavaClass.call("init", JavaActivity(), IsLandscape());
    }
    void OnGamePause() override { mJavaClass.call("gamePause"); }
};

// The empty `Init` keeps the base from fetching the maker's class, so `mJavaClass` stays unopened.
class LQQSDKInstance : public VeloSDKInstance {
    void Init() override {}
};

class LPPSSDKInstance : public VeloSDKInstance {
    void Login() override {
        // The class comes from the base `Init` and serves only as a test here: the login itself is
        // a web page that `LCorvalin` opens.
        if (!mJavaClass) return;
        LLog::d("statisticalStr: ");
        LCorvalin::Instance()->OpenWebPage("", "role");
    }
};

class LAnZhiSDKInstance : public VeloSDKInstance {
    void Init() override {
        mJavaClass = JavaBridge::Open("com.corvalin.anzhisdk.AnZhiSDK");
        mJavaClass.call("init", JavaActivity());
    }
    void Login() override { mJavaClass.call("login"); }
};

class LMomoSDKInstance : public VeloSDKInstance {
    // Opening the class is the whole start: unlike most channels here, no `init` call follows and
    // the activity isn't handed over.
    void Init() override { mJavaClass = JavaBridge::Open("com.corvalin.momosdk.api.MomoSdkApi"); }
    void Login() override { mJavaClass.call("momoLogin"); }
};

class LLeTVSDKInstance : public VeloSDKInstance {
    void Init() override {
        mJavaClass = JavaBridge::Open("com.corvalin.leshisdk.api.LeShiSDKAPI");
        Log::info("LLeTVSDKInstance Init mJavaClass {}", mJavaClass.name());
    }
    void Login() override {
        Log::info("LLeTVSDKInstance Init Login ");
        mJavaClass.call("leShiLogin");
    }
    // The other channels here inherit an empty account switch.
    void SwitchAccount() override {
        Log::info("LLeTVSDKInstance Init SwitchAccount ");
        mJavaClass.call("leShiSwitchUser");
    }
};

} // namespace

void LMISDKInstance::Init() {
    mJavaClass = JavaBridge::Open("com.corvalin.sdkmi.api.SDKMiAPI");
    LLog::d("Init MI SDK call method Start");
    mJavaClass.call("initMiSDK", JavaActivity());
    LLog::d("Init MI SDK call method End");
}

// The result is never null: `None`, and any number outside the list, gets the plain base class,
// which works with the maker's own SDK.
std::unique_ptr<VeloSDKInstance> VeloSDKFactory::CreateSDKInstance(VeloSDKType type) const {
    switch (type) {
    case VeloSDKType::Qihoo: return std::make_unique<LQihooSDKInstance>();
    case VeloSDKType::Baidu: return std::make_unique<LBaiduSDKInstance>();
    case VeloSDKType::QQ: return std::make_unique<LQQSDKInstance>();
    case VeloSDKType::PPS: return std::make_unique<LPPSSDKInstance>();
    case VeloSDKType::AnZhi: return std::make_unique<LAnZhiSDKInstance>();
    case VeloSDKType::Momo: return std::make_unique<LMomoSDKInstance>();
    case VeloSDKType::LeTV: return std::make_unique<LLeTVSDKInstance>();
    default: return std::make_unique<VeloSDKInstance>();
    }
}
