#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Image.h"
#include "foundation/SharedRecords.h"

class Item;
struct DropLibriay;

/// A boss is beaten: what he leaves behind comes one after the other, then it goes back to the heroes.
class PanelBossResult_New : public Component {
public:
    std::vector<Asset<Sprite>> sprite_Boss; ///< by boss
    Need<Image> img_Boss;
    std::vector<Ref<::Item>> Item; ///< a cell for each drop

    /// Draws by weight; -1 when nothing in it has any.
    static int GetDropDetail(const DropLibriay& dropLib);
    void OnclickContinue();

    void onEnable() override;

    FIELDS(PanelBossResult_New, sprite_Boss, img_Boss, Item)
    OPERATIONS(PanelBossResult_New, OnclickContinue)

private:
    Sequence ShowDrops();

    bool isLeaving = false;
};
