// The lessons' overlay and the pointing finger.
#include "progress/DataManager.h"

#include "foundation/PanelShowTips.h"
#include "foundation/Tool.h"
#include "foundation/UIManager.h"
#include "progress/FingerTip.h"
#include "progress/PanelTutorial.h"

void DataManager::SetStartTeach(const TeachStep& teachStep) {
    panelShowTips->HideAll(); // no toast may cover a lesson
    UIManager::mInstance().OpenUI(EnumUIType::PanelTutorial);
    UIManager::mInstance().GetUI<PanelTutorial>(EnumUIType::PanelTutorial)->SetStartTeach(teachStep);
}

void DataManager::SetEndTeach() {
    if (const auto lesson = UIManager::mInstance().GetUI<PanelTutorial>(EnumUIType::PanelTutorial))
        lesson->SetEndTeach();
}

void DataManager::ShowFinger(const TipInfo& tipInfo) {
    SceneObject& finger = teachFinger->copyUnder(&*tipInfo.FingerParent);
    finger.setLocalPosition(Vec3(0));
    finger.setLocalScale(1);
    Tool::SetSortingOrder(finger, Tool::GetSortingOrder(*tipInfo.TipParent));
    fingerClone = finger;
    if (tipInfo.destoryTm > 0) {
        const auto hide = [finger = fingerClone] {
            if (finger) finger->hide();
        };
        Tool::SetCoroutine(*this, hide, tipInfo.destoryTm);
    }
    finger.get<FingerTip>()->SetFinger(tipInfo);
}

void DataManager::HideFinger() {
    if (const Ref<SceneObject> finger = std::exchange(fingerClone, nullptr)) finger->hide();
}
