#include "spare/TestScene.h"

#include "engine/Log.h"
#include "spare/GoodManager.h"

static const Registered<GameStart, TestUI, One, Msg> registeredGameStart;

void GameStart::onStart() {
    for (const TestData& sword : swords) GoodManager::mInstance().AddGood(std::make_shared<TestGood>(sword));
}

void TestUI::SetShow(int itemId) {
    swordMoudle = GoodManager::mInstance().Get<TestGood>(itemId);
    object().get<Image>()->sprite = Sprite::load(swordMoudle->swordData.icon);
}

void TestUI::ClickItem() {
    const std::string name = swordMoudle->swordData.name;
    UIManager::mInstance().OpenUI(EnumUIType::Msg, {name, Msg::Action([name] { Log::info("{}", name); })});
}

void One::OnStart() {
    for (const auto& [itemId, good] : GoodManager::mInstance().dicGoods)
        rowItem->copyUnder(parent.get()).get<TestUI>()->SetShow(itemId);
}

void Msg::OnAwake() {
    BaseUI::OnAwake();
    textName = object().find("bg/Text")->get<Text>();
    animationStyle = EnumUIShowAnimStyle::CenterScaleBigNormal;
}

void Msg::SetUI(const UIParams& params) {
    BaseUI::SetUI(params);
    textName->text = std::any_cast<std::string>(params.at(0));
    if (params.size() > 1)
        if (const auto* given = std::any_cast<Action>(&params[1])) action = *given;
}

void Msg::Close() {
    if (action) action();
    UIManager::mInstance().CloseUI(EnumUIType::Msg);
}
