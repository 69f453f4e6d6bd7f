// The lessons' overlay and the pointing finger.
#include "progress/Lessons.h"

#include "foundation/PanelShowTips.h"
#include "foundation/Tool.h"
#include "foundation/UIManager.h"
#include "progress/DataManager.h"
#include "progress/FingerTip.h"
#include "progress/PanelTutorial.h"

Ref<Lessons> Lessons::Instance;

void Lessons::SetStartTeach(const TeachStep& teachStep) {
    SharedPieces::Instance->panelShowTips->HideAll(); // no toast may cover a lesson
    UIManager::mInstance().Open<PanelTutorial>(EnumUIType::PanelTutorial)->SetStartTeach(teachStep);
}

void Lessons::SetEndTeach() {
    if (const auto lesson = UIManager::mInstance().GetUI<PanelTutorial>(EnumUIType::PanelTutorial))
        lesson->SetEndTeach();
}

void Lessons::ShowFinger(const TipInfo& tipInfo) {
    SceneObject& finger = teachFinger->copyUnder(&*tipInfo.FingerParent);
    finger.setLocalPosition(Vec3(0));
    finger.setLocalScale(1);
    Tool::SetSortingOrder(finger, Tool::GetSortingOrder(*tipInfo.TipParent));
    fingerClone = finger;
    if (tipInfo.destoryTm > 0) {
        after(*DataManager::Instance, tipInfo.destoryTm, [finger = fingerClone] {
            if (finger) finger->hide();
        });
    }
    finger.get<FingerTip>()->SetFinger(tipInfo);
}

void Lessons::HideFinger() {
    if (const Ref<SceneObject> finger = std::exchange(fingerClone, nullptr)) finger->hide();
}
