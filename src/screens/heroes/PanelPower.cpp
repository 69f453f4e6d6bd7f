#include "screens/heroes/PanelPower.h"

#include "foundation/UIManager.h"
#include "progress/DataManager.h"

#include <fmt/core.h>

static const Registered<PanelPower> registeredPanelPower;

void PanelPower::SwitchPower(int Num) {
    DataManager& data = *DataManager::Instance;
    data.GetPower();
    const int power = data.fighterPower.at(data.curPlayerI);
    powerText->text = fmt::format("战斗力 {} → <color=#{}>{}</color>", Num, power < Num ? "ff8a70" : "9cf08a", power);
    callLater(StayTime, [] { UIManager::mInstance().CloseUI(EnumUIType::PanelPower); });
}
