#pragma once
#include "engine/Component.h"
#include "engine/effects/Material.h"

/// Something that shows in the world. Its material says which colours and numbers it has; what is set here counts for
/// this one alone, and setting a name that the material doesn't have changes nothing.
///
/// "_TintColor" multiplies everything and fades with its alpha; above 1 it brightens, as the flash of a hit does.
/// "_RimColor" and "_RimPower" light the outline.
class Drawable : public Component {
public:
    int sortingOrder = 0;  ///< higher ones cover lower ones whatever their distance, on the same scale as canvases
    Vec2 textureOffset{0}; ///< shifts the pattern; 1 is once through it

    const Material& material() const { return *(material_ ? material_ : Material::plain()); }
    /// Puts a material over what this is made of; only the new one's values count then. Null takes it off again: the
    /// first material is back, with the values it had.
    virtual void setMaterial(Asset<Material> material);

    bool has(std::string_view name) const { return find(name) != nullptr; }
    Color getColor(std::string_view name) const;
    float getNumber(std::string_view name) const { return getVector(name).x; }
    Vec4 getVector(std::string_view name) const; ///< zeros when there is no such value
    void setColor(std::string_view name, Color color) { setVector(name, {color.r, color.g, color.b, color.a}); }
    void setNumber(std::string_view name, float number) { setVector(name, {number, 0, 0, 0}); }
    virtual void setVector(std::string_view name, Vec4 value);

    FIELDS(Drawable, sortingOrder, textureOffset, material_, values_)

protected:
    /// What its content or its original has set.
    const Asset<Material>& ownMaterial() const { return material_; }
    const NamedValues& ownValues() const { return values_; }

private:
    const Vec4* find(std::string_view name) const;

    Asset<Material> material_;
    NamedValues values_;
    Asset<Material> covered_; ///< what is under a material put over it, with its values
    NamedValues coveredValues_;
    bool isCovered_ = false;
};
