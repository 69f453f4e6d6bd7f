#include "foundation/PanelShowTips.h"

#include "engine/World.h"
#include "engine/canvas/Characters.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/Rect.h"
#include "foundation/Pool.h"
#include "foundation/ShowWordTips.h"
#include "foundation/UIStart.h"

#include <limits>
#include <tuple>

static const Registered<PanelShowTips> registeredPanelShowTips;

namespace {
constexpr float Letter = 22, Margin = 78, Widest = 454; ///< a plate is as wide as its sign and words
/// Above the middle: low enough to be read, high enough to leave the heroes in view.
constexpr Vec2 Usual{0, 96};

/// Something to be seen on the page. They cover each other in the order of a list.
struct PagePart {
    CanvasArea area;
    bool isWords;
};

float SizeOf(const CanvasArea& area) {
    const Vec2 extent = glm::max(area.max - area.min, Vec2(0));
    return extent.x * extent.y;
}

/// How much a plate would hide of what can be read and tapped.
float HiddenBy(const CanvasArea& plate, const std::vector<PagePart>& page) {
    constexpr float GroundSize = 8; // in plates; what is smaller is an icon
    const float all = SizeOf(plate);
    float hidden = 0;
    for (const PagePart& part : page) {
        const float common = SizeOf(part.area.within(plate));
        const bool isGround = !part.isWords && common > 0.999F * all && SizeOf(part.area) > GroundSize * all;
        hidden = isGround ? 0 : hidden + common; // nobody sees what lies below the ground
    }
    return hidden;
}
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
    const auto letters = static_cast<float>(characterCount(word));
    toast.rect()->setSize({std::min(Margin + Letter * letters, Widest), toast.rect()->size().y});
    Place(toast);
    specialAniList.push_back(toast);
    toast.get<::ShowWordTips>()->ShowWordTip(word, [panel = Ref(this), toast = Ref(toast)] {
        std::erase(panel->specialAniList, toast);
        Pool::SetRecycleOrDestroy(toast);
    });
}

void PanelShowTips::Place(SceneObject& toast) const {
    std::vector<PagePart> page;
    for (const CanvasElement& one : world().interface->elements()) {
        const SceneObject& part = one.graphic->object();
        const auto* words = dynamic_cast<const Text*>(one.graphic);
        const bool isSeen = one.graphic->color.a * one.tint.a > 0.1F && !(words && words->text.empty());
        if (isSeen && !part.isBelow(toast)) page.push_back({part.rect()->area().within(one.clip), words != nullptr});
    }
    constexpr int Columns = 12, Rows = 40; // to each side of the middle
    constexpr float Far = 0.014F;          // what a unit of the way from the usual place weighs
    Rect& rect = *toast.rect();
    rect.setAnchored(Vec2(0));
    const CanvasArea middle = rect.area();
    const Vec2 unit = (middle.max - middle.min) / rect.size();
    const Vec2 farthest = (object().parent()->rect()->size() - rect.size()) / 2.0F;
    Vec2 best = Usual;
    float least = std::numeric_limits<float>::max();
    for (int column = -Columns; column <= Columns; ++column)
        for (int row = -Rows; row <= Rows; ++row) {
            const Vec2 place = farthest * Vec2(column, row) / Vec2(Columns, Rows);
            const CanvasArea plate{middle.min + place * unit, middle.max + place * unit};
            const float weight = HiddenBy(plate, page) + Far * glm::distance(place, Usual);
            if (weight < least) std::tie(best, least) = std::pair(place, weight);
        }
    rect.setAnchored(best);
}

void PanelShowTips::HideWhenEmpty() {
    std::erase_if(specialAniList, [](const Ref<SceneObject>& toast) {
        const bool gone = !toast || !toast->isActive();
        if (gone) Pool::SetRecycleOrDestroy(toast);
        return gone;
    });
    if (specialAniList.empty()) object().hide();
}

void PanelShowTips::HideShown() {
    for (const Ref<SceneObject>& toast : std::exchange(specialAniList, {})) Pool::SetRecycleOrDestroy(toast);
}

void PanelShowTips::HideAll() {
    HideShown();
    object().hide();
}

void PanelShowTips::onDisable() {
    showWordTm = 0;
    words.clear();
}
