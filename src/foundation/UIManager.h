#pragma once
#include "engine/SceneObject.h"
#include "foundation/BackActions.h"
#include "foundation/EnumUIType.h"
#include "foundation/Singleton.h"

#include <any>
#include <unordered_map>
#include <vector>

class Drawable;
class GamePanel;

/// Values handed to a panel or a click handler.
using UIParams = std::vector<std::any>;

/// The one place where panels are made, found and destroyed. An opened panel stands under the canvas at
/// once, for its own set-up: `Open<PanelTry>(EnumUIType::PanelTry)->Init(hero)`. Its `onStart` comes later.
class UIManager : public Singleton<UIManager> {
public:
    std::unordered_map<EnumUIType, Ref<SceneObject>> dicOpenUIs;
    Ref<GamePanel> panelGame;    ///< the last opened battle display
    BackActions PanelAction;     ///< what the back key does
    bool mIsCanCallEvent = true; ///< the click gate: a handled pointer event shuts it for a moment
    int mMaxSortingOrder = 0;    ///< of the canvases that `BaseUI` panels brought along

    std::string beforePanelName; ///< the page logs' names of the page before this one and of this one
    std::string curPanelName;

    void OpenUI(EnumUIType uiType, const UIParams& uiObjParams = {});
    /// The first of them ends up on top.
    void OpenUI(const std::vector<EnumUIType>& uiTypes);
    /// The same in place of all that is open.
    void OpenUICloseOthers(EnumUIType uiType, const UIParams& uiObjParams = {});
    void OpenUICloseOthers(const std::vector<EnumUIType>& uiTypes);
    /// Opens a panel, unless it is open, and gives its component.
    template <class T>
    Ref<T> Open(EnumUIType uiType) {
        OpenUI(uiType);
        return GetUI<T>(uiType);
    }
    /// Reads what a panel is made of, behind a loading page for example, so that it opens in a moment.
    static void PreloadUI(EnumUIType uiType);
    static void PreloadUI(const std::vector<EnumUIType>& uiTypes);

    /// The panel's top object, or nothing when it is not open.
    Ref<SceneObject> GetUIObject(EnumUIType uiType) const;
    bool IsOpen(EnumUIType uiType) const { return static_cast<bool>(GetUIObject(uiType)); }

    /// A component of the open panel.
    template <class T>
    Ref<T> GetUI(EnumUIType uiType) const {
        const Ref<SceneObject> panel = GetUIObject(uiType);
        return panel ? panel->get<T>() : Ref<T>();
    }

    /// Does nothing when the panel is not open.
    void CloseUI(EnumUIType uiType);
    void CloseUI(const std::vector<EnumUIType>& uiTypes);
    void CloseUIAll();

    /// The canvas under which panels are made.
    Ref<SceneObject> mParent();
    /// Lets models and particles that belong to a panel lie as deep as its canvas.
    static void SetSortingOrder(const SceneObject& panel, const std::vector<Ref<Drawable>>& renders);

    /// Takes over the page name of a panel that has one.
    void GetPanelName(EnumUIType uiType);

private:
    void Create(EnumUIType uiType, const UIParams& uiParams); ///< unless it is open
    void Close(EnumUIType uiType);

    Ref<SceneObject> parent_;
};
