#pragma once
#include "foundation/Event.h"
#include "foundation/UIManager.h"

enum class EnumObjectState : int { None = 0, Initial = 1, Loading = 2, Ready = 3, Disabled = 4, Closing = 5 };

/// How a panel comes in.
enum class EnumUIShowAnimStyle : int {
    Normal = 0,
    CenterScaleBigNormal = 1,
    TopToSlide = 2,
    DownToSlide = 3,
    LeftToSlide = 4,
    RightToSlide = 5,
};

/// A panel with an opening animation of its child "bg", canvases stacked over those of the panels before, and a state
/// that others can follow: Initial, Loading, from the next frame on Ready, and at last Closing. The game's own panels
/// do without it.
class BaseUI : public Component {
public:
    static constexpr float durationTime = 0.2F; ///< seconds that it takes to come in

    EnumUIShowAnimStyle animationStyle = EnumUIShowAnimStyle::Normal;
    Event<BaseUI&, EnumObjectState, EnumObjectState> StateChanged; ///< with the new state and the old one

    EnumObjectState mObjectState() const { return objectState; }

    /// The panel manager's part of opening, right after the panel was made, and of closing.
    void SetUIWhenOpening(const UIParams& params);
    void Release();

    void onCreate() override;
    void onStart() override { OnStart(); }
    void onFrame() override;

    FIELDS(BaseUI, animationStyle)

protected:
    void SetObjectState(EnumObjectState state);

    virtual void OnAwake() { SetObjectState(EnumObjectState::Loading); }
    virtual void SetUI(const UIParams&) { SetObjectState(EnumObjectState::Loading); }
    virtual void OnStart() {}
    virtual void OnLoadData() {}                  ///< the last thing before it is ready
    virtual void OnUpdate(float /*deltaTime*/) {} ///< every frame while it is ready
    virtual void OnRelease() {}                   ///< after it has closed

private:
    void ShowUI();
    void SetUIDepth();

    EnumObjectState objectState = EnumObjectState::None;
    int canvass = 0; ///< how many canvases it stacked
};
