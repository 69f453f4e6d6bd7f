#include "screens/title_chapters/PanelChapterGoal.h"

#include "foundation/ConfigData.h"
#include "foundation/Marks.h"
#include "foundation/SoundManager.h"
#include "foundation/UIManager.h"
#include "progress/ChapterMode.h"
#include "progress/DataManager.h"
#include "progress/Payment.h"
#include "screens/title_chapters/PanelChapterGoal_new.h"
#include "shop/PanelIsBuy.h"

#include <numeric>

static const Registered<PanelChapterGoal, StageChoice> registeredPanelChapterGoal;

// ---------------------------------------------------------------- a stage

void StageChoice::Init(int itsStage) {
    stage = itsStage;
    const DataManager& data = *DataManager::Instance;
    textChapter->text = fmt::format("第{}关", stage + 1);
    imgLock->setActive(stage > data.savePassChapterI + 1);
    gObjSelect->setActive(stage == data.selectChapterI);
    ShowFirst(star, data.chapterStars.at(stage));
}

void StageChoice::OnClickSetChapter() {
    if (imgLock->isSwitchedOn() || gObjSelect->isSwitchedOn()) return;
    DataManager::Instance->selectChapterI = stage;
    object().inParents<PanelChapterGoal_new>()->RefreshPage();
    object().inParents<PanelChapterGoal>()->UpdateDisplay();
}

// ---------------------------------------------------------------- the page

void PanelChapterGoal::ChooseStage() {
    DataManager& data = *DataManager::Instance;
    const int next = data.savePassChapterI + 1, first = data.selectPlanetI * DataManager::StagesOfPlanet;
    if (next / DataManager::StagesOfPlanet == data.selectPlanetI)
        data.selectChapterI = next;
    else
        data.selectChapterI =
            first + (data.hadPassChapter ? std::max(data.selectChapterI, 0) % DataManager::StagesOfPlanet : 0);
    data.selectChapterMode = ChapterMode::Normal;
}

void PanelChapterGoal::onEnable() {
    UIManager::mInstance().PanelAction.Add(*this,
                                           [this] { chest->IsOpen() ? chest->OnClickBoxBack() : OnClickBack(); });
    UpdateDisplay();
}

void PanelChapterGoal::UpdateDisplay() {
    DataManager& data = *DataManager::Instance;
    const int first = data.selectPlanetI * DataManager::StagesOfPlanet;
    for (int i = 0; i < DataManager::StagesOfPlanet; ++i) btnChapter[i]->Init(first + i);
    const auto stars = data.chapterStars.begin() + first;
    chest->Init(std::accumulate(stars, stars + DataManager::StagesOfPlanet, 0), data.receiveBox.at(data.selectPlanetI),
                boxItem.at(data.selectPlanetI));
    UpdatePropel();
}

void PanelChapterGoal::UpdatePropel() {
    const DataManager& data = *DataManager::Instance;
    const int hero = data.curPlayerI, level = data._savePlayers.at(hero).level;
    const bool isGrown = level >= ConfigData::Instance().roleConfigData.at(hero).at(level).levelLimit;
    petI = !isGrown ? -1 : !data._savePets[1].isHave ? 1 : !data._savePets[2].isHave ? 2 : -1;
    const LPayItem* price = petI < 0 ? nullptr : Payment::GetPayConfigItem(DataManager::GetPetItemId(petI));
    btnLevelUp->setActive(price && price->priceInDiamond > 0);
    if (price) textDiamond->text = std::to_string(price->priceInDiamond);
}

void PanelChapterGoal::OnClickLevelUp() {
    SoundManager::self->SetEffectAC(SoundManager::self->level);
    PanelIsBuy::OpenBuy(
        PanelIsBuy::Pet, petI, [page = Ref(this)] { page->UpdatePropel(); }, PanelType::None);
}

void PanelChapterGoal::OnClickBack() {
    page->OnClickBack();
    DataManager::Instance->curSelectPlane = DataManager::Instance->selectPlanetI;
    UIManager::mInstance().OpenUI(EnumUIType::PanelSelectChapter_New);
}
