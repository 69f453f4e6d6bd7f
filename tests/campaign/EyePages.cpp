#include "EyePages.h"

#include "engine/Lists.h"
#include "engine/Log.h"
#include "engine/World.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/Rect.h"
#include "engine/input/Input.h"
#include "foundation/UIManager.h"

#include <array>
#include <cctype>
#include <stdexcept>

namespace {

constexpr double Frame = 1.0 / 60;

/// Copies are numbered.
std::string withoutNumbers(const std::string& path) {
    std::string name;
    for (const char one : path)
        if (!std::isdigit(one) && one != '#') name += one;
    return name;
}

/// Where a finger meets a button; nothing when it is covered or out of the picture.
std::optional<Vec2> placeOf(const Button& button) {
    const Rect& rect = *button.object().rect();
    const Vec3 middle = button.object().toWorld(Vec3(rect.corner() + rect.size() / 2.0F, 0));
    const Vec2 place = world().interface->toScreen(middle);
    if (place != glm::clamp(place, Vec2(0), world().input->screenSize())) return {};
    const std::vector<SceneObject*> found = world().interface->under(place);
    return !found.empty() && found.front()->isBelow(button.object()) ? std::optional(place) : std::nullopt;
}

} // namespace

void EyePages::turnTo(const std::string& page) {
    if (page_ != page) taps_.clear();
    page_ = page;
    tapped_.clear();
    signs_ = {};
    signs_.look(*UIManager::mInstance().mParent(), 0);
    signs_.getUsed();
}

void EyePages::look() {
    const std::optional<Signs::Oddity> odd = signs_.look(*UIManager::mInstance().mParent(), Frame);
    if (odd && reported_.insert(odd->what + withoutNumbers(odd->where)).second)
        Log::fault("{}{}: {}: {}", page_, tapped_, odd->what, odd->where);
}

void EyePages::run(double seconds) {
    for (double time = 0; time < seconds; time += Frame) {
        world().step(Frame);
        look();
    }
}

bool EyePages::tap() {
    constexpr std::array IntoFight{"Start", "Go", "Anyway"};
    for (const Ref<Button>& one : world().objects.all<Button>()) {
        const SceneObject& button = one->object();
        const std::optional<Vec2> place = placeOf(*one);
        if (!place || contains(IntoFight, button.name) || !taps_.insert(withoutNumbers(button.path())).second) continue;
        tapped_ = ", after a tap on " + button.name;
        world().input->touch(0, *place);
        run(3 * Frame);
        world().input->lift(0);
        signs_.tapped();
        run(1.5);
        if (UIManager::mInstance().IsOpen(EnumUIType::PanelLoading))
            throw std::runtime_error(button.name + " leads into a fight; name it where the others are");
        return true;
    }
    return false;
}
