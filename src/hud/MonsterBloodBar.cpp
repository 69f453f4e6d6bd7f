#include "hud/MonsterBloodBar.h"

#include "engine/World.h"
#include "hud/BossLooks.h"
#include "hud/Damage.h"
#include "hud/GamePanel.h"
#include "hud/QteMonsterBloodBar.h"

static const Registered<MonsterBloodBar, QteMonsterBloodBar> registeredBloodBars;

void MonsterBloodBar::GetHurt(float hurt) {
    if (qmbb->isRunning()) qmbb->GetHurt(hurt);
    Change(hurt, false);
}

void QteMonsterBloodBar::onEnable() {
    hitTime = 0;
    UpdateCritTime();
    Start(mbb->GetBlood());
    const int head = bossLook(mbb->GetBlood().enemyType).head;
    if (head >= 0) imgHead->sprite = gamePanel->spMonst.at(head);
}

void QteMonsterBloodBar::GetHurt(float hurt) {
    if (hurt > 0) {
        ++hitTime;
        gamePanel->damage->SetNum(FixHurt(hurt));
        UpdateCritTime();
    }
    Change(hurt, true);
}

/// Taps are small blows, but they shall look like a storm.
int QteMonsterBloodBar::FixHurt(float hurt) {
    const int whole = static_cast<int>(hurt), luck = world().random.whole(100, 199);
    if (hurt < 10) return luck + 10 * whole;
    if (hurt < 50) return luck + 4 * whole + 100;
    if (hurt < 100) return luck + 2 * whole + 200;
    if (hurt < 500) return luck + whole + 500;
    return luck + whole + 400;
}

void QteMonsterBloodBar::UpdateCritTime() {
    objHitNum->hide();
    if (hitTime > 0) objHitNum->show(); // its animation starts anew
    spNum.Show(imgNum, hitTime);
}
