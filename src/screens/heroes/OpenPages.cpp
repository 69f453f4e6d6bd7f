#include "screens/heroes/OpenPages.h"

#include "foundation/UIManager.h"
#include "screens/heroes/PanelOfUpdate.h"
#include "screens/heroes/PanelSelectLantaixia.h"
#include "screens/heroes/PanelWeapon.h"
#include "screens/heroes/Panelrole_shiyong.h"
#include "screens/pets_skills_relics/PanelHoly.h"
#include "screens/pets_skills_relics/PanelPetUpdate2.h"
#include "screens/pets_skills_relics/PanelSelectPet.h"
#include "screens/pets_skills_relics/PanelSkill_New.h"

void RefreshOpenPages() {
    const UIManager& panels = UIManager::mInstance();
    if (const auto heroes = panels.GetUI<PanelSelectLantaixia>(EnumUIType::PanelSelectLantaixia))
        heroes->UpdateDisplay();
    if (const auto fighters = panels.GetUI<PanelOfUpdate>(EnumUIType::PanelLantaixiaUpdate2)) fighters->UpdateDisplay();
    if (const auto trial = panels.GetUI<Panelrole_shiyong>(EnumUIType::Panelrole_shiyong)) trial->RefreshPage();
    if (const auto weapons = panels.GetUI<PanelWeapon>(EnumUIType::PanelWeapon)) weapons->UpdateDisplay();
    if (const auto pets = panels.GetUI<PanelSelectPet>(EnumUIType::PanelSelectPet)) pets->UpdateDisplay();
    if (const auto pets = panels.GetUI<PanelPetUpdate2>(EnumUIType::PanelPetUpdate2)) pets->UpdateDisplay();
    if (const auto skills = panels.GetUI<PanelSkill_New>(EnumUIType::PanelSkill_New)) skills->RefreshPage();
    if (const auto relics = panels.GetUI<PanelHoly>(EnumUIType::PanelHoly)) relics->UpdateDisPlay();
}
