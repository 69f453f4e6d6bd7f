#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "progress/ItemIdEnum.h"

#include <functional>

struct LPayItem;

/// The screen that opened a dialog.
enum class PanelType : int {
    None = 0,
    PanelSelectLantaixia = 2,
    PanelSelectPet = 3,
    PanelSkill = 4,
    PanelWeapon = 5,
    PanelPetUpdate = 15,
};

/// Asks before diamonds are spent on a hero or a pet, then makes it the player's and shows it.
class PanelIsBuy : public Component {
public:
    enum Kind : int { Hero = 1, Pet = 2 };

    Need<SceneObject> btnBuy, btnCancel;
    Ref<SceneObject> btnCancel2, btnBg;
    Need<Text> textTip; ///< what it costs
    Need<Text> textBuy; ///< what is bought
    Need<Image> imgHead;
    std::vector<Asset<Sprite>> spLantaixia, spPet; ///< from hero 1 and pet 1 on
    Need<SceneObject> diamondIma, diamondBuy;
    Need<Text> diamondBuyText;

    ItemIdEnum forItemId{}; ///< the hero or pet
    int kind = 0, index = 0;
    PanelType panelType = PanelType::None;

    /// The step runs after the purchase.
    void SetBuy(int itsKind, int itsIndex, std::function<void()> step, PanelType pType);
    /// Undisplayed, it buys at once and closes.
    void SetBuy(int itsKind, int itsIndex, std::function<void()> step, bool isDisplay, PanelType pType);
    /// Opens the dialog with that question.
    static void OpenBuy(int kind, int index, std::function<void()> step, PanelType pType, bool isDisplay = true);

    void OnclickBuy();
    void OnclickCancel();
    void BuyRole();
    void BuyRoleByDiamond(const LPayItem& payItem);

    void onEnable() override;

    FIELDS(PanelIsBuy, btnBuy, btnCancel, btnCancel2, btnBg, textTip, textBuy, imgHead, spLantaixia, spPet, diamondIma,
           diamondBuy, diamondBuyText)
    OPERATIONS(PanelIsBuy, OnclickBuy, OnclickCancel)

private:
    bool IsOwned() const;
    void Grant();

    std::function<void()> action;
};
