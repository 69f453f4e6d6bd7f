#pragma once
/// How bodies and effects change their looks: afterimages, swinging colours, fading.
#include "engine/SceneObject.h"
#include "engine/effects/Material.h"

class Drawable;
class RoleBase;
class Skin;

/// Lets the hero leave afterimages while he dashes; on his model. A dash that has turned into a counter leaves none.
class GhostShadow : public Component {
public:
    float duration = 2;      ///< seconds that each afterimage lasts
    float interval = 0.1F;   ///< seconds between two of them
    float Intension = 1;     ///< their brightness
    Ref<SceneObject> player; ///< the model that is turned by `Reset` and `Reset1`

    void Reset() { player->setLocalScale({1, 1, 1}); }
    void Reset1() { player->setLocalScale({-1, 1, 1}); }

    void onStart() override;
    void onFrame() override;

    FIELDS(GhostShadow, duration, interval, Intension, player)
    OPERATIONS(GhostShadow, Reset, Reset1)

private:
    std::vector<Ref<Skin>> meshRender_;
    Asset<Material> ghostShader_;
    double lastTime_ = 0;
};

/// One afterimage: it fades, the faster the more frames there are, and destroys itself.
class GhostItem : public Component {
public:
    float duration = 0;
    double deleteTime = 0; ///< in game time
    Ref<Skin> meshRenderer;

    void onFrame() override;
};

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

/// Swings the colour of a fighter, each time from the beginning; in the end he has his own again.
class ChangeRoleBaseColor : public ColorSwing {
public:
    Need<RoleBase> role;

    void onEnable() override { Begin(); }
    void onDisable() override;

    FIELDS(ChangeRoleBaseColor, role)

protected:
    void SetColor(Color color) override;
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
