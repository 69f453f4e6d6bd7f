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

    // ---- its window
    Need<SceneObject> panelBox;
    Need<Image> imgPercent;
    Need<Text> txt_explain, textStarCount, textCue, textReceive;
    std::vector<Ref<Item>> item;

    /// Shows another one: its stars, whether the progress record has it as taken, and what is in it.
    void Init(int stars, bool& received, const BoxItem& box);

    void OnClickBox();
    void OnClickReceive();
    void OnClickBoxBack() { panelBox->hide(); }
    bool IsOpen() const { return panelBox->isActive(); }

    FIELDS(StarChest, sliderBox, txt_CurBox, panelBox, imgPercent, txt_explain, textStarCount, textCue, textReceive,
           item)
    OPERATIONS(StarChest, OnClickBox, OnClickReceive, OnClickBoxBack)

private:
    void UpdateBox();

    int starNum = 0;
    bool* isReceived = nullptr;
    std::vector<CostItemNum> reward;
};
