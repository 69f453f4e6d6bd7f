#include "monsters/Nokanvi.h"

#include "engine/Clock.h"

static const Registered<Nokanvi> registeredNokanvi;

void Nokanvi::DoMove(float, bool) {
    GetDistance();
    const float way = DistanceToPlayer > 0 ? specialMoveSpeed : -specialMoveSpeed;
    if (moveControl->isEnabled()) moveControl->move(object().right() * (way * static_cast<float>(frameTime())));
}

void Nokanvi::SetInterrupt(float interruptTm, bool isStart) {
    Boss::SetInterrupt(interruptTm, isStart);
    animator->setEnabled(true);
}

void Nokanvi::SetDrops() { EndSpecialBoss(); }
