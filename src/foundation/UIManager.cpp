#include "foundation/UIManager.h"

#include "engine/EnumNames.h"
#include "engine/Log.h"
#include "engine/World.h"
#include "engine/content/Resources.h"
#include "foundation/BaseUI.h"
#include "foundation/News.h"
#include "foundation/UIPathDefines.h"
#include "foundation/Version.h"

#include <ranges>

namespace {

const std::unordered_map<EnumUIType, std::string> PageNames = {
    {EnumUIType::PanelMain, "开始界面"},
    {EnumUIType::PanelSelectLantaixia, "角色界面"},
    {EnumUIType::PanelSelectPet, "宠物界面"},
    {EnumUIType::PanelSelectChapter_New, "选关界面"},
    {EnumUIType::PanelGift, "礼包界面"},
    {EnumUIType::PanelWeapon, "武器界面"},
    {EnumUIType::PanelHoly, "圣器界面"},
    {EnumUIType::PanelShop, "商城界面"},
    {EnumUIType::PanelLantaixiaUpdate2, "人物升级界面"},
    {EnumUIType::PanelChapterGoal_New, "关卡目标界面"},
    {EnumUIType::PanelSkill_New, "技能界面"},
    {EnumUIType::GamePanel, "战斗界面"},
    {EnumUIType::PanelSuccess_New, "胜利界面"},
    {EnumUIType::PanelFailure_New, "失败界面"},
    {EnumUIType::PanelPetUpdate2, "宠物升级界面"},
};

/// Panels that lie over a page: when one closes, the page below is the current one again.
bool IsOverAPage(EnumUIType uiType) {
    return uiType == EnumUIType::PanelGift || uiType == EnumUIType::PanelShop ||
           uiType == EnumUIType::PanelLantaixiaUpdate2 || uiType == EnumUIType::PanelPetUpdate2;
}

} // namespace

void UIManager::OpenUI(EnumUIType uiType, const UIParams& uiObjParams) {
    Create(uiType, uiObjParams);
    GetPanelName(uiType);
    Version::mInstance().HideButton(uiType);
    News::mInstance().PanelOpened(uiType);
}

void UIManager::Prepare(EnumUIType uiType) { world().resources->object(UIPathDefines::GetPrefabPathByType(uiType)); }

void UIManager::OpenUI(const std::vector<EnumUIType>& uiTypes) {
    for (const EnumUIType uiType : std::views::reverse(uiTypes)) Create(uiType, {});
}

void UIManager::Create(EnumUIType uiType, const UIParams& uiParams) {
    if (IsOpen(uiType)) return;
    const std::string path = UIPathDefines::GetPrefabPathByType(uiType);
    if (path.empty()) return;
    const Ref<SceneObject> original = world().resources->object(path);
    if (!original) {
        Log::fault("panel {} has no template \"{}\"", nameOf(uiType), path);
        return;
    }
    SceneObject& panel = original->copyUnder(mParent().get());
    dicOpenUIs[uiType] = panel;
    if (const Ref<BaseUI> base = panel.get<BaseUI>()) base->SetUIWhenOpening(uiParams);
}

Ref<SceneObject> UIManager::mParent() {
    if (!parent_) parent_ = world().objects.find("UI/Canvas");
    if (!parent_) Log::fault("there is no canvas for panels");
    return parent_;
}

Ref<SceneObject> UIManager::GetUIObject(EnumUIType uiType) const {
    const auto found = dicOpenUIs.find(uiType);
    return found == dicOpenUIs.end() ? Ref<SceneObject>() : found->second;
}

void UIManager::CloseUI(EnumUIType uiType) {
    if (!IsOpen(uiType)) return;
    Close(uiType);
    if (IsOverAPage(uiType)) std::swap(beforePanelName, curPanelName);
}

void UIManager::Close(EnumUIType uiType) {
    const Ref<SceneObject> panel = GetUIObject(uiType);
    dicOpenUIs.erase(uiType);
    if (!panel) return;
    if (const Ref<BaseUI> base = panel->get<BaseUI>())
        base->Release();
    else
        panel->destroy();
}

void UIManager::CloseUI(const std::vector<EnumUIType>& uiTypes) {
    for (const EnumUIType uiType : uiTypes) CloseUI(uiType);
}

void UIManager::CloseUIAll() {
    for (const auto& [uiType, panel] : std::unordered_map(dicOpenUIs)) Close(uiType);
}

void UIManager::GetPanelName(EnumUIType uiType) {
    const std::string name = PageName(uiType);
    if (!name.empty()) beforePanelName = std::exchange(curPanelName, name);
}

std::string UIManager::PageName(EnumUIType uiType) {
    const auto found = PageNames.find(uiType);
    return found == PageNames.end() ? "" : found->second;
}
