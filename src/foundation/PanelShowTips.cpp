#include "foundation/PanelShowTips.h"

#include "engine/World.h"
#include "engine/canvas/Rect.h"
#include "foundation/Pool.h"
#include "foundation/ShowWordTips.h"
#include "foundation/UIStart.h"

static const Registered<PanelShowTips> registeredPanelShowTips;

namespace {
// Above the middle: low enough to be read, high enough to leave the heroes in view.
constexpr float FirstRow = 96, RowHeight = 48;
constexpr int Rows = 3;
} // namespace

void PanelShowTips::ShowWordTips(const std::string& word) {
    object().show();
    words.push_back(word);
}

void PanelShowTips::onFrame() {
    if (!words.empty() && gameTime() >= showWordTm) {
        showWordTm = gameTime() + showWordCD;
        Spawn(words.front());
        words.pop_front();
    }
    HideWhenEmpty();
}

void PanelShowTips::Spawn(const std::string& word) {
    SceneObject& toast = UIStart::instance->UIPool->SetSpawn(*showWordTips, Vec3(0), NoRotation, &object(), true);
    const Vec3 place = object().rect()->anchored();
    row = specialAniList.empty() ? 0 : (row + 1) % Rows;
    toast.rect()->setAnchored(Vec3(place.x, place.y + FirstRow + static_cast<float>(row) * RowHeight, 0));
    specialAniList.push_back(toast);
    toast.get<::ShowWordTips>()->ShowWordTip(word, [panel = Ref(this), toast = Ref(toast)] {
        std::erase(panel->specialAniList, toast);
        Pool::SetRecycleOrDestroy(toast);
    });
}

void PanelShowTips::HideWhenEmpty() {
    std::erase_if(specialAniList, [](const Ref<SceneObject>& toast) {
        const bool gone = !toast || !toast->isActive();
        if (gone) Pool::SetRecycleOrDestroy(toast);
        return gone;
    });
    if (specialAniList.empty()) object().hide();
}

void PanelShowTips::HideAll() {
    for (const Ref<SceneObject>& toast : std::exchange(specialAniList, {})) Pool::SetRecycleOrDestroy(toast);
    object().hide();
}

void PanelShowTips::onDisable() {
    showWordTm = 0;
    words.clear();
}
