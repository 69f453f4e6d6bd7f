#pragma once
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
/// that others can follow. The game's own panels do without it.
class BaseUI : public Component {
public:
    using StateChangedEvent = std::function<void(BaseUI& sender, EnumObjectState newState, EnumObjectState oldState)>;

    static constexpr float durationTime = 0.2F;

    std::vector<StateChangedEvent> StateChanged;
    EnumUIShowAnimStyle animationStyle = EnumUIShowAnimStyle::Normal;

    virtual EnumUIType GetUIType() const = 0;

    void SetUIWhenOpening(const UIParams& params);
    void Release();

    EnumObjectState mObjectState() const { return objectState; }
    void SetObjectState(EnumObjectState state);

    void onCreate() override;
    void onStart() override { OnStart(); }
    void onFrame() override;

protected:
    virtual void OnStart() {}
    virtual void OnAwake() { SetObjectState(EnumObjectState::Loading); }
    virtual void OnUpdate(float /*deltaTime*/) {}
    virtual void OnRelease() {}
    virtual void SetUI(const UIParams&) { SetObjectState(EnumObjectState::Loading); }
    virtual void OnLoadData() {}

    EnumObjectState objectState = EnumObjectState::None;

private:
    void ShowUI();
    void SetUIDepth();
    Sequence AsyncOnLoadData();

    int canvass = 0; ///< how many canvases it stacked
};
