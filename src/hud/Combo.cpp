#include "hud/Combo.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "engine/effects/Tweens.h"
#include "stage/LevelManger.h"

static const Registered<Combo> registeredCombo;

void Combo::onEnable() {
    if (goNum) goNum->hide();
}

void Combo::SetConboNum(int num) {
    leftTime = continueTime;
    if (!goNum) return Log::info("gonumNULL");
    goNum->show();
    num = std::clamp(num, 0, LevelManger::Instance->curPlayerMaxComboNum);
    if (num == oldNum) return;
    const bool grew = num > oldNum;
    if (grew) { // its animation starts anew
        goNum->hide();
        goNum->show();
    }
    spNum.Show(imgNum, num, DigitSprites::Order::UnitsFirst);
    int now = num, before = std::exchange(oldNum, num);
    for (const Ref<Image>& digit : imgNum) {
        if (grew && now != before) Pop(digit->object());
        now /= 10;
        before /= 10;
    }
}

void Combo::Pop(SceneObject& digit) {
    killTweens(digit);
    tweenScale(digit, {1.5F, 1.5F, 1}, 0.07).onEnd([digit = Ref(digit)] { tweenScale(*digit, Vec3(1), 0.1); });
}

void Combo::onFrame() {
    if (LevelManger::Instance->curPlayerComoIntervalTm <= 0 || leftTime <= 0) onEnable();
    leftTime -= frameStep();
}
