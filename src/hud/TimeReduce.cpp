#include "hud/TimeReduce.h"

#include "engine/canvas/Rect.h"
#include "foundation/Tool.h"

static const Registered<TimeReduce> registeredTimeReduce;

void TimeReduce::onEnable() { object().rect()->setAnchored(Vec2(0, 80)); }

void TimeReduce::showTimeNum(float tempTimeNum, float baseNum) {
    constexpr float Right = 143.7F, Length = 231.7F;
    const float left = baseNum > 0 ? tempTimeNum / baseNum : 0;
    TimeIma->fillAmount = 1 - left;
    Tool::SetLocalPositionX(*objLight, Right - Length * left);
}
