#include "monsters/IceDragon.h"

#include "foundation/Tool.h"
#include "stage/CameraManager.h"
#include "stage/LevelManger.h"

static const Registered<IceDragon> registeredIceDragon;

void IceDragon::SubInit() {
    constexpr double Delay = 2;
    CatchingBoss::SubInit();
    after(*this, Delay, [this] { CameraManager::Instance->ChangeCamePos(changeBossCameraPos); });
}

void IceDragon::ComeAsBoss(bool) {
    LevelManger::Instance->isSpecialBoss = true;
    object().setAngles({0, 90, 0});
}
