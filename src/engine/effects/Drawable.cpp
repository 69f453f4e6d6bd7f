#include "engine/effects/Drawable.h"

void Drawable::setMaterial(Asset<Material> material) {
    if (!material && !isCovered_) return;
    if (!std::exchange(isCovered_, material != nullptr)) {
        covered_ = std::move(material_);
        coveredValues_ = std::move(values_);
    }
    material_ = isCovered_ ? std::move(material) : std::move(covered_);
    values_ = isCovered_ ? NamedValues() : std::move(coveredValues_);
}

const Vec4* Drawable::find(std::string_view name) const {
    const Vec4* own = values_.find(name);
    return own ? own : material().values.find(name);
}

Vec4 Drawable::getVector(std::string_view name) const {
    const Vec4* found = find(name);
    return found ? *found : Vec4(0);
}

Color Drawable::getColor(std::string_view name) const {
    const Vec4 value = getVector(name);
    return {value.x, value.y, value.z, value.w};
}

void Drawable::setVector(std::string_view name, Vec4 value) {
    if (has(name)) values_.set(name, value);
}
