#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Text.h"
#include "foundation/SharedRecords.h"

class Item;

/// A planet's star chest, on the page that shows it: all stars of the planet's stages open it, once.
class StarChest : public Component {
public:
    static constexpr int StarsOfPage = 15;

    /// The rewards of a chest.
    struct BoxItem {
        std::vector<CostItemNum> reward;
        FIELDS(BoxItem, reward)
    };

    Need<Slider> sliderBox; ///< how far it is, in the page
    Need<Text> txt_CurBox;
    Need<SceneObject> ready; ///< a mark: it can be opened now

    std::array<Need<Image>, 2> imgBox;         ///< the chest itself: in the page, and in its window
    std::array<Asset<Sprite>, 2> imgBoxSprite; ///< shut and emptied

    // ---- its window
    Need<SceneObject> panelBox;
    Need<Image> imgPercent, imgStarBar2; ///< how far it is: a bar, and a row of as many stars as it takes
    Need<Text> txt_explain, textStarCount, textCue, textReceive;
    Need<Image> boxBtnReceive;
    std::array<Asset<Sprite>, 2> boxBtnReceiveSprite; ///< of the button: without a reward, and with one
    std::array<Color, 2> boxBtnReceiveColor;          ///< of the button's words: without a reward, and with one
    std::vector<Ref<Item>> item;

    /// Shows another one: its stars, whether the progress record has it as taken, and what is in it.
    void Init(int stars, bool& received, const BoxItem& box);

    void OnClickBox();
    void OnClickReceive();
    void OnClickBoxBack() { panelBox->hide(); }
    bool IsOpen() const { return panelBox->isActive(); }

    FIELDS(StarChest, sliderBox, txt_CurBox, ready, imgBox, imgBoxSprite, panelBox, imgPercent, imgStarBar2,
           txt_explain, textStarCount, textCue, textReceive, boxBtnReceive, boxBtnReceiveSprite, boxBtnReceiveColor,
           item)
    OPERATIONS(StarChest, OnClickBox, OnClickReceive, OnClickBoxBack)

private:
    void UpdateBox();

    int starNum = 0;
    bool* isReceived = nullptr;
    std::vector<CostItemNum> reward;
};
