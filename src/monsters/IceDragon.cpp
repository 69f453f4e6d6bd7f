#include "monsters/IceDragon.h"

#include "foundation/Tool.h"
#include "stage/CameraManager.h"

static const Registered<IceDragon> registeredIceDragon;

void IceDragon::SubInit() {
    constexpr double Delay = 2;
    CatchingBoss::SubInit();
    Tool::SetCoroutine(
        *this, [this] { CameraManager::Instance->ChangeCamePos(changeBossCameraPos); }, Delay);
}
