#pragma once
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "foundation/SharedRecords.h"
#include "foundation/TimeScale.h"
#include "foundation/UIManager.h"
#include "progress/ItemIdEnum.h"
#include "progress/TeachStep.h"

#include <functional>

/// Gifts in the middle of a fight, a page for each kind. Game time stands still meanwhile. Who opens it may call `Init`
/// at once; without it the template's page shows, which brings a hero on trial.
class PanelGift : public Component {
public:
    enum Kind : int { ForNewPlayer = 0, HeroOnTrial = 8, PetHelps = 9 };

    static constexpr std::array NewPlayersGift{itemGet{JinBi, 500}, itemGet{ZuanShi, 25}, itemGet{XingZhiChen, 5}};

    std::array<Ref<SceneObject>, 10> gObjGift; ///< the pages, by kind
    std::array<Ref<SceneObject>, 10> btnClose; ///< the pages' ways out, by kind
    /// On the first page, which has several sub-pages: a banner for each from 1 on, and the words of each.
    std::vector<Ref<SceneObject>> gObjTan, objTextPass;
    Need<SceneObject> btnReceive;         ///< takes what the first page offers
    Need<Text> textButton;                ///< words of the first page's button
    std::array<Ref<Image>, 10> imgHelper; ///< who comes, on the pages that bring somebody
    TeachStep reward;                     ///< the lesson that points at it

    int kind = HeroOnTrial;
    int index = 0; ///< 1 is the new player's gift, which ends the first stage

    void Init(int giftKind, const UIParams& params = {}) { Init(giftKind, {}, params); }
    /// The action runs when the player closes the panel.
    void Init(int giftKind, std::function<void()> itsAction, const UIParams& params = {});
    /// Whether he took the gift or closed it; a taker who is told of the first gives it himself.
    std::function<void(bool)> Callback0, Callback1;

    void ShowHelper(const Asset<Sprite>& face); ///< on the page that shows

    void OnClickReceive();
    void OnClickClose();

    void onEnable() override;
    void onStart() override;
    void onDisable() override;

    FIELDS(PanelGift, gObjGift, btnClose, gObjTan, objTextPass, btnReceive, textButton, imgHelper, reward, kind)
    OPERATIONS(PanelGift, OnClickReceive, OnClickClose)

private:
    bool IsNewPlayersGift() const { return kind == ForNewPlayer && index == 1; }
    void Leave();
    void GoToHeroes();

    std::function<void()> action;
    OwnPause pause;
    bool isClosing = false; ///< all further clicks come too late
};
