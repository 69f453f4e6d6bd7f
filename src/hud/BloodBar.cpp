#include "hud/BloodBar.h"

#include "engine/World.h"
#include "hud/GamePanel.h"

static constexpr float LayerHp = 1000;

BloodBar::Blood BloodBar::Blood::Of(float hp, EnemyType type) {
    constexpr float LeastLayer = 333; // less than this joins the bottom layer
    const int whole = static_cast<int>(hp / LayerHp);
    const float rest = std::fmod(hp, LayerHp);
    const bool isOwnLayer = rest > LeastLayer || whole == 0;
    const int layers = whole + isOwnLayer;
    return {hp, layers, layers, isOwnLayer ? LayerHp : LayerHp + rest, isOwnLayer ? rest : LayerHp, type};
}

void BloodBar::Blood::Take(float hurt) {
    monsterHp -= hurt;
    const float above = std::max(monsterHp - firstBarHp, 0.0F);
    barNum = 1 + static_cast<int>(std::ceil(above / LayerHp));
}

float BloodBar::Blood::Fill() const {
    if (barNum == 1) return monsterHp / firstBarHp;
    const float rest = std::fmod(monsterHp - firstBarHp, LayerHp);
    return rest == 0 ? 1 : rest / (barNum == lastBarNum ? lastBarHp : LayerHp);
}

void BloodBar::Start(const Blood& whole) {
    blood = whole;
    imgTop->fillAmount = imgMiddle->fillAmount = blood.Fill();
    DisplayBar();
}

void BloodBar::Change(float hurt, bool keepsTrail) {
    const int layer = blood.barNum;
    blood.Take(hurt);
    const bool isHit = hurt >= 0;
    Image& instant = isHit ? *imgTop : *imgMiddle;
    Image& slow = isHit ? *imgMiddle : *imgTop;
    if (layer != blood.barNum)
        slow.fillAmount = isHit ? 1 : 0;
    else if (!keepsTrail)
        slow.fillAmount = instant.fillAmount;
    instant.fillAmount = blood.Fill();
    DisplayBar();
}

void BloodBar::DisplayBar() {
    const auto colour = [&](int layer) { return gamePanel->color.at((layer - 1) % 4 + 1); };
    imgTop->color = imgMiddle->color = colour(blood.barNum);
    imgMiddle->object().show(); // a quick-time event may have hidden it
    imgButtom->object().setActive(blood.barNum > 1);
    if (blood.barNum > 1) imgButtom->color = colour(blood.barNum - 1);
    spBlood.Show(imgBloodNum, blood.barNum);
}

void BloodBar::onFrame() {
    const float passed = frameStep();
    const float fill = blood.Fill();
    imgMiddle->fillAmount = std::max(imgMiddle->fillAmount - passed / drainTime, fill);
    imgTop->fillAmount = std::min(imgTop->fillAmount + passed / fillTime, fill);
}
