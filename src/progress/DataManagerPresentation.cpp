// Effects by kind, the lessons' overlay and the pointing finger.
#include "progress/DataManager.h"

#include "engine/Log.h"
#include "engine/effects/Drawable.h"
#include "foundation/PanelShowTips.h"
#include "foundation/Tool.h"
#include "foundation/UIManager.h"
#include "stage/FingerTip.h"
#include "stage/PanelTutorial.h"

#include <algorithm>

namespace {

/// The first row of a kind, or null.
template <class Row, class Kind>
const Row* rowOf(const std::vector<Row>& rows, Kind Row::*kind, Kind wanted) {
    const auto found = std::find_if(rows.begin(), rows.end(), [&](const Row& row) { return row.*kind == wanted; });
    return found == rows.end() ? nullptr : &*found;
}

} // namespace

Ref<SceneObject> DataManager::GetHurtEffect(HurtEffectType type, int hurtEffectI) const {
    const HurtEffect* row = rowOf(hurtEffects, &HurtEffect::hurtEffectType, type);
    if (!row || row->effects.empty()) return {};
    // A kind may have fewer effects than others.
    return row->effects[std::clamp(hurtEffectI, 0, static_cast<int>(row->effects.size()) - 1)];
}

const std::vector<BuffEffect>* DataManager::getDebuffEffects(BiontType type) const {
    const BiontBuffNum* row = rowOf(BiontDebuffNums, &BiontBuffNum::biontType, type);
    return row ? &row->BuffEffects : nullptr;
}

Asset<SoundClip> DataManager::GetHitAc(int hitACType) const {
    const HitAudioClip* row = rowOf(HitAudioClips, &HitAudioClip::hitACType, hitACType);
    return row ? row->hitAC : nullptr;
}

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
    SetSortingOrder(finger, GetSortingOrder(*tipInfo.TipParent));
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

int DataManager::GetSortingOrder(const SceneObject& target) {
    if (const Ref<Drawable> first = target.inChildren<Drawable>(true)) return first->sortingOrder;
    Log::error("引导教程不需要设置sortingorder,你设置了也没用");
    return -1;
}

void DataManager::SetSortingOrder(const SceneObject& target, int sortingOrder) {
    for (const Ref<Drawable>& one : target.allInChildren<Drawable>(true)) one->sortingOrder = sortingOrder;
}
