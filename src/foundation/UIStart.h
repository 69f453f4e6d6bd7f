#pragma once
#include "engine/SceneObject.h"

class Camera;
class PanelShowTips;
class Pool;

/// The interface's root: it stays for the whole run and holds the canvas of all panels, the toasts and the pool of
/// small interface pieces. It also hears the back and the Home key.
class UIStart : public Component {
public:
    static Ref<UIStart> instance;

    Ref<Camera> UICamera;
    Need<PanelShowTips> panelShowTips;
    Ref<SceneObject> circlePanel; ///< the sign that something is under way
    Need<Pool> UIPool;
    Ref<SceneObject> upTips;            ///< the sign of `WaitTips`
    bool isStopEnterMobileBack = false; ///< the back key does nothing
    bool isBack = true;                 ///< the back key works; panels that are coming in switch it off for a moment

    void onCreate() override;
    void onFrame() override;

    /// A page that comes in takes no touch and no back key for a moment; then, if it is still there, it goes on.
    void ComeIn(Component& page, std::function<void()> then);

    /// Lets a small sign rise over an element: kind 0 after a level-up, 1 after a star-up.
    void WaitTips(SceneObject& father, int kind);

    FIELDS(UIStart, UICamera, panelShowTips, circlePanel, UIPool, upTips)

private:
    bool CanGoBack() const;

    bool toldOfStore = false; ///< the player knows that nothing is saved
};
