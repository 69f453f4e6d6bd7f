#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "progress/ItemIdEnum.h"

class Animator;

/// The seven-day login: one reward each calendar day. `GameManager` keeps what was claimed.
class PanelSevenLogin : public Component {
public:
    struct RewardDatas {
        ItemIdEnum itemType{};
        int rewardNums = 0;

        FIELDS(RewardDatas, itemType, rewardNums)
    };

    // One for each day.
    std::vector<Ref<Image>> imgDay, imgItem, imgBlue, imgYellow; ///< label, icon, frame, frame of the day that is due
    std::vector<Ref<Text>> textDayNum, textItemNum;
    std::vector<Ref<SceneObject>> imgTick, goGleame, goEffectLight; ///< claimed; flash of the claim; glow when due
    std::vector<Asset<Sprite>> spItem;
    std::vector<RewardDatas> rewardDatas;
    Need<Text> btnReceiveText;
    Need<SceneObject> btnLight;
    std::vector<Ref<Image>> btnReceive;
    std::array<Asset<Sprite>, 2> btnReceiveSprite; ///< of the button: while a reward is due, and otherwise
    std::array<Color, 2> btnReceiveColor;          ///< of the button's words: while a reward is due, and otherwise
    std::vector<Ref<Animator>> aniBox;
    Need<SceneObject> sevenDayGou, sevenDayLight; ///< the whole week is done; the seventh day's flash

    void UpdateDisplay();
    void BtnReceive();
    void Gleame(int i); ///< a day's cell flashes

    void onEnable() override;
    void onStart() override;

    FIELDS(PanelSevenLogin, imgDay, imgItem, imgBlue, imgYellow, textDayNum, textItemNum, imgTick, goGleame,
           goEffectLight, spItem, rewardDatas, btnReceiveText, btnLight, btnReceive, btnReceiveSprite, btnReceiveColor,
           aniBox, sevenDayGou, sevenDayLight)
    OPERATIONS(PanelSevenLogin, BtnReceive, Gleame)

private:
    void ShowDay(int i, bool isClaimed, bool isDue);
    Sequence BackToTitle();
};

/// The way back from the seven-day login to the title.
class PanelSevenDayBack : public Component {
public:
    void OnClickBack();

    void onEnable() override;

    OPERATIONS(PanelSevenDayBack, OnClickBack)
};
