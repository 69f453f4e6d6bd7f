#pragma once
#include "engine/Field.h"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// Colours, numbers and vectors by name. Content writes `{ "_TintColor": "#ff8000", "_RimPower": 2 }`.
class NamedValues {
public:
    NamedValues() = default;
    NamedValues(std::initializer_list<std::pair<std::string, Vec4>> values) : values_(values) {}

    /// The value of that name, or null.
    const Vec4* find(std::string_view name) const;
    void set(std::string_view name, Vec4 value);

    auto begin() const { return values_.begin(); }
    auto end() const { return values_.end(); }

private:
    std::vector<std::pair<std::string, Vec4>> values_;
};
void readValue(const Json& from, NamedValues& values, ContentReader& reader);

/// What bodies and scenery are made of: how the light falls on them, and the values they can be given. Shared by all
/// who use it and never written to; each drawable has values of its own on top. "ice" is `materials/ice.json`:
///
///     { "look": "Glow", "values": { "_TintColor": "#80d0ff", "_Intension": 2 } }
struct Material {
    enum class Look : int {
        Solid, ///< lit from one side
        Flat,  ///< the same colour from everywhere: signs, energy
        Glow,  ///< adds its light to what is behind it
        Spot,  ///< on planes: a round patch that fades out to its edge, as shadows are
        Xray,  ///< only the rim shows
    };

    Look look = Look::Solid;
    NamedValues values;

    /// Null when there is none.
    static Asset<Material> load(const std::string& name);
    /// What a drawable is made of that names nothing else: solid, with the values that every body has.
    static const Asset<Material>& plain();

    FIELDS(Material, look, values)
};
