#pragma once
/// The developers' scene "Test": a list of trial goods, to try out the registry of goods and the panels on `BaseUI`.
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "foundation/BaseUI.h"
#include "spare/BaseGood.h"

/// One trial good.
struct TestData {
    int itemId = 0;
    std::string name, description;
    std::string icon; ///< its sprite
    int count = 0;
    int overlayNum = 0; ///< how many lie in one place of a bag
    int level = 0, maxLevel = 0;
    int mainType = 0, subType = 0;
    int price = 0;
    float effect = 0; ///< how much it does

    FIELDS(TestData, itemId, name, description, icon, count, overlayNum, level, maxLevel, mainType, subType, price,
           effect)
};

class TestGood : public BaseGood {
public:
    explicit TestGood(const TestData& data) : BaseGood(data.itemId), swordData(data) {}

    TestData swordData;
};

/// Registers the trial goods.
class GameStart : public Component {
public:
    std::vector<TestData> swords;

    void onStart() override;

    FIELDS(GameStart, swords)
};

/// A row that shows one good; a click asks for the panel `Msg`.
class TestUI : public Component {
public:
    void SetShow(int itemId);
    void ClickItem();

    OPERATIONS(TestUI, ClickItem)

private:
    std::shared_ptr<TestGood> swordMoudle;
};

/// Lists all trial goods.
class One : public BaseUI {
public:
    Need<SceneObject> parent;  ///< of the rows
    Need<SceneObject> rowItem; ///< their template

    FIELDS(One, parent, rowItem)

protected:
    void OnStart() override;
};

/// Says one thing and runs an action when it is closed: both are its parameters.
class Msg : public BaseUI {
public:
    using Action = std::function<void()>;

    void Close();

    OPERATIONS(Msg, Close)

protected:
    void OnAwake() override;
    void SetUI(const UIParams& params) override;

private:
    Ref<Text> textName;
    Action action;
};
