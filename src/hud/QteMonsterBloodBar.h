#pragma once
#include "hud/BloodBar.h"

class MonsterBloodBar;

/// The same life during a quick-time event, with the number of hits and a large number for each.
class QteMonsterBloodBar : public BloodBar {
public:
    Need<MonsterBloodBar> mbb; ///< what it follows
    Need<Image> imgHead;
    Need<SceneObject> objHitNum;
    std::vector<Ref<Image>> imgNum; ///< of the hits
    DigitSprites spNum;

    QteMonsterBloodBar() : BloodBar(25, 5) {}

    void GetHurt(float hurt);

    void onEnable() override;

    FIELDS(QteMonsterBloodBar, mbb, imgHead, objHitNum, imgNum, spNum)

private:
    static int FixHurt(float hurt);
    void UpdateCritTime();

    int hitTime = 0; ///< hits so far
};
