#include "screens/pets_skills_relics/PanelPetUpdate.h"

#include "engine/World.h"
#include "foundation/SoundManager.h"
#include "foundation/Tool.h"
#include "foundation/UIStart.h"
#include "progress/DataManager.h"
#include "progress/Payment.h"
#include "progress/PowerDigits.h"
#include "screens/pets_skills_relics/PanelSelectPet.h"
#include "screens/pets_skills_relics/SkillPanel.h"
#include "shop/Pay.h"

static const Registered<PanelPetUpdate> registeredPanelPetUpdate;

namespace {

// Game seconds.
constexpr double ValuesDelay = 0.7; ///< from the opening until the values show
constexpr double PowerTime = 1.7;   ///< the power stays in view

} // namespace

void PanelPetUpdate::onEnable() {
    ProptyAndUpStar->show();
    UpstarAndPropty->hide();
    obj_SkillPanel->object().hide();
    run(DisplayProsperity());
    ChangePet();
}

Sequence PanelPetUpdate::DisplayProsperity() {
    updateContent->hide();
    co_await seconds(ValuesDelay);
    updateContent->show();
    UpdateDisplay();
}

void PanelPetUpdate::onFrame() {
    if (gameTime() >= hidePowerTm) gObjFight->object().hide();
}

void PanelPetUpdate::ChangePet() {
    ShowPower();
    hidePowerTm = gameTime() + PowerTime;
}

void PanelPetUpdate::CountPower() {
    SwitchPower();
    hidePowerTm = gameTime() + PowerTime;
}

int PanelPetUpdate::Pet() const { return DataManager::Instance->curPetI; }

void PanelPetUpdate::UpdateDisplay() {
    PetUpgrade::UpdateDisplay();
    const DataManager& data = *DataManager::Instance;
    const PetProperty& pet = data._savePets.at(Pet());
    if (!pet.isHave) { // its stars come later
        ProptyAndUpStar->show();
        UpstarAndPropty->hide();
    }
    const bool isStars = UpstarAndPropty->isSwitchedOn(), hasNext = pet.petStageI < MostStars;
    UpStar->setActive(pet.isHave);
    obj_Content->setActive(!isStars);
    obj_UpStarDetail->setActive(isStars);
    obj_MaxStar->setActive(!hasNext);
    btnUpStart->setActive(isStars && hasNext);
    obj_MidDown->setActive(!isStars);
    txt_CurKeji->text = std::to_string(Payment::GetItem(KeJiJiYin)->Count());
    textCostKeji->text = std::to_string(data.GetPetCostUpNumStart(data.PetRow(Pet())));
    obj_RedPoint->setActive(CheckRedPoint());

    const bool isOnTrial = data.TryPetId == Pet();
    obj_Video->setActive(!pet.isHave && !isOnTrial && data.HasAd(VideoWatchPos::PanelSelectPet));
    for (int i = 0; i < std::ssize(txt_Trys); ++i) txt_Trys[i]->setActive(!pet.isHave && isOnTrial && i == Pet());
}

bool PanelPetUpdate::CheckRedPoint() const {
    const DataManager& data = *DataManager::Instance;
    const PetProperty& pet = data._savePets.at(Pet());
    return pet.isHave && pet.petStageI < MostStars &&
           Payment::GetItem(KeJiJiYin)->Count() >= data.GetPetCostUpNumStart(data.PetRow(Pet()));
}

void PanelPetUpdate::ShowTab(bool isStars) {
    SoundManager::Click();
    ProptyAndUpStar->setActive(!isStars);
    UpstarAndPropty->setActive(isStars);
    UpdateDisplay();
}

void PanelPetUpdate::Grown() { Raised(0); }

void PanelPetUpdate::Raised(int sign) {
    UIStart::instance->WaitTips(panelSelectPet->object(), sign);
    panelSelectPet->UpdateDisplay();
    after(*this, PowerDelay, [this] { CountPower(); });
}

void PanelPetUpdate::Won() {
    panelSelectPet->UpdateDisplay();
    CountPower();
}

void PanelPetUpdate::OnClickUpStar() {
    DataManager& data = *DataManager::Instance;
    PetProperty& pet = data._savePets.at(Pet());
    if (!pet.isHave || pet.petStageI >= MostStars) return;
    if (!Pay({{KeJiJiYin, data.GetPetCostUpNumStart(data.PetRow(Pet()))}}, DataManager::GetPetItemId(Pet()))) return;

    SoundManager::self->SetEffectAC(SoundManager::self->upgrade);
    ++pet.petStageI;
    ++pet.saveSkills[0].skillLevel;
    for (SavePlayer& hero : data._savePlayers) ++hero.saveSkills.at(SavePlayer::Skills + Pet()).skillLevel;
    data.SetSaveData();
    Raised(1);
}

void PanelPetUpdate::OnclickVideo() {
    // The film may end when he looks at another pet, or at none.
    const auto lend = [view = Ref(this), pet = Pet()](VideoWatchPos) {
        DataManager& data = *DataManager::Instance;
        if (data.TryPetId != -1) data._savePets.at(data.TryPetId).isTempUse = false;
        data.TryPetId = pet;
        data._savePets.at(pet).isTempUse = true;
        data.SetSaveData();
        if (view) view->UpdateDisplay();
    };
    DataManager::Instance->OnVideoGiftPackgeClick(VideoWatchPos::PanelSelectPet, lend);
}

void PanelPetUpdate::OnclickSkill() {
    SoundManager::Click();
    obj_SkillPanel->object().show();
    obj_SkillPanel->Init(nullptr, 0, true);
}
