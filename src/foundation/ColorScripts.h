#pragma once
/// How bodies and effects change their looks: swinging colours, fading.
#include "engine/SceneObject.h"
#include "engine/effects/Material.h"

class Drawable;

/// Swings between two colours and rests at each of them.
class ColorSwing : public Component {
public:
    Color colorA, colorB;
    float stayTmA = 0, stayTmB = 0; ///< seconds of rest
    float changeCD = 0;             ///< seconds from one to the other

    void onFrame() override;

    FIELDS(ColorSwing, colorA, colorB, stayTmA, stayTmB, changeCD)

protected:
    void Begin();
    virtual void SetColor(Color color) = 0;

private:
    void HeadFor(Color target);

    Color color_, targetColor_;
    Color speed_;           ///< a second
    double changeTm_ = 0;   ///< when it arrives
    double endStayTm_ = -1; ///< when it goes on
};

/// Swings the tint of what is drawn on its object; of a whole body if that has a `Skin`.
class ChangeMaterialColor : public ColorSwing {
public:
    void onCreate() override;

protected:
    void SetColor(Color color) override;

private:
    Ref<Drawable> thisRenderer_;
};

/// Fades things out, or back in. Hidden, they have their own colours again.
class FadeHide : public Component {
public:
    bool isHide = false;
    float continueTm = 0; ///< seconds
    std::vector<Ref<Drawable>> renderers;

    void SetHide(bool hide);

    void onCreate() override;
    void onEnable() override { SetHide(isHide); }
    void onDisable() override;

    FIELDS(FadeHide, isHide, continueTm, renderers)
    OPERATIONS(FadeHide, SetHide)

private:
    std::vector<Color> oriColors_;
};
