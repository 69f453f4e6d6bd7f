#include "combat/HitTables.h"

#include <algorithm>

static const Registered<HitTables> registeredHitTables;

Ref<HitTables> HitTables::Instance;

namespace {

/// The first row of a kind, or null.
template <class Row, class Kind>
const Row* rowOf(const std::vector<Row>& rows, Kind Row::*kind, Kind wanted) {
    const auto found = std::ranges::find_if(rows, [&](const Row& row) { return row.*kind == wanted; });
    return found == rows.end() ? nullptr : &*found;
}

} // namespace

Ref<SceneObject> HitTables::GetHurtEffect(HurtEffectType type, int hurtEffectI) const {
    const HurtEffect* row = rowOf(hurtEffects, &HurtEffect::hurtEffectType, type);
    if (!row || row->effects.empty()) return {};
    // A kind may have fewer effects than others.
    return row->effects[std::clamp(hurtEffectI, 0, static_cast<int>(row->effects.size()) - 1)];
}

const std::vector<BuffEffect>* HitTables::getDebuffEffects(BiontType type) const {
    const BiontBuffNum* row = rowOf(BiontDebuffNums, &BiontBuffNum::biontType, type);
    return row ? &row->BuffEffects : nullptr;
}

Asset<SoundClip> HitTables::GetHitAc(int hitACType) const {
    const HitAudioClip* row = rowOf(HitAudioClips, &HitAudioClip::hitACType, hitACType);
    return row ? row->hitAC : nullptr;
}
