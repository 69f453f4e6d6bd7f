#include "engine/effects/ImageEffect.h"

#include "engine/EnumNames.h"
#include "engine/World.h"
#include "engine/effects/Effects.h"

static const Registered<ImageEffect> registeredImageEffect;

void ImageEffect::onEnable() { world().effects->imageEffects.push_back(this); }
void ImageEffect::onDisable() { std::erase(world().effects->imageEffects, this); }

Ref<ImageEffect> ImageEffect::add(SceneObject& camera, std::string_view name) {
    const auto found = valueOf<Kind>(name);
    if (!found) return {};
    auto& made = camera.add<ImageEffect>();
    made.kind = *found;
    return made;
}

bool ImageEffect::set(std::string_view setting, float value) {
    const std::pair<std::string_view, float*> settings[] = {{"strength", &strength}, {"speed", &speed},
                                                            {"size", &size},         {"red", &color.r},
                                                            {"green", &color.g},     {"blue", &color.b}};
    for (const auto& [name, place] : settings)
        if (name == setting) {
            *place = value;
            return true;
        }
    return false;
}
