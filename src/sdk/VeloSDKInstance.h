#pragma once
#include "sdk/JavaBridge.h"

enum class VeloSDKType : int { None = 0, Qihoo = 1, Baidu = 2, QQ = 3, PPS = 4, AnZhi = 5, Momo = 6, LeTV = 7 };

/// The SDK of the channel that a build is published through. Some channels have a login of their own; how it went is
/// told over `LCorvalin::OnChannelLoginListener`.
class VeloSDKInstance {
public:
    virtual ~VeloSDKInstance() = default;

    JavaClass mJavaClass; ///< what it talks to; open on a device only

    virtual void Init();
    virtual void Login() {}
    virtual void SwitchAccount() {}
    virtual void ExitGame(); ///< the exit dialog
    virtual void OnGamePause() {}
};

/// Xiaomi's. No symbol stands for it: a build that wants it puts it into `VeloSDKManager::sdkInstance` itself.
class LMISDKInstance : public VeloSDKInstance {
public:
    void Init() override;
};

class VeloSDKFactory {
public:
    std::unique_ptr<VeloSDKInstance> CreateSDKInstance(VeloSDKType type) const;
};
