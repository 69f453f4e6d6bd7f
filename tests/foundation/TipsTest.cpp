#include "Started.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Rect.h"
#include "engine/content/Resources.h"
#include "foundation/EventTriggerListener.h"
#include "foundation/PanelShowTips.h"
#include "foundation/PanelTip.h"
#include "foundation/Pool.h"
#include "foundation/TimeScale.h"
#include "foundation/UIStart.h"
#include "foundation/UiTips.h"
#include "progress/DataManager.h"

TEST_F(Menus, ToastsComeOneAfterTheOther) {
    PanelShowTips& toasts = *DataManager::Instance->panelShowTips;
    for (const char* word : {"一", "二", "三"}) toasts.ShowWordTips(word);
    const auto shown = [&] { return toasts.object().childCount(); };
    run(0.1);
    EXPECT_EQ(shown(), 1U);
    run(0.5);
    EXPECT_EQ(shown(), 3U);
    run(2.5);
    EXPECT_EQ(shown(), 0U);
    EXPECT_FALSE(toasts.object().isActive());

    // While the game stands, only the first is seen.
    TimeScale::SetPause(true);
    toasts.ShowWordTips("一");
    toasts.ShowWordTips("二");
    run(3);
    EXPECT_FALSE(toasts.object().isActive());
    TimeScale::SetPause(false);
    run(1);
    EXPECT_FALSE(toasts.object().isActive());
}

TEST_F(Menus, AToastRestsWhereItCanBeRead) {
    PanelShowTips& toasts = *DataManager::Instance->panelShowTips;
    for (const char* word : {"武器槽已满", "今日次数已用完"}) toasts.ShowWordTips(word);
    run(0.5);
    const float half = panels().mParent()->rect()->size().y / 2;
    const auto place = [&](int i) { return toasts.object().child(i).rect()->anchored().y; };
    const float first = place(0), second = place(1);
    const auto height = toasts.object().child(0).rect()->size().y;
    EXPECT_GE(std::abs(first - second), height);
    EXPECT_LT(std::max(first, second) + height / 2, half);
    run(0.9);
    EXPECT_EQ(place(0), first);
}

TEST_F(Menus, AToastHidesNothingToReadOrTap) {
    PanelShowTips& toasts = *DataManager::Instance->panelShowTips;
    for (const EnumUIType page : {EnumUIType::PanelUserPolicy, EnumUIType::PanelGift, EnumUIType::PanelGold_new}) {
        toasts.ShowWordTips("今日次数已用完");
        frames(2);
        panels().OpenUI(page);
        frames(2);
        EXPECT_FALSE(toasts.object().isActive()) << "it belongs to the page before";
        run(1);
        toasts.ShowWordTips("今日次数已用完");
        run(0.5);
        const CanvasArea toast = toasts.object().child(0).rect()->area();
        for (const Ref<Button>& button : panels().GetUIObject(page)->allInChildren<Button>()) {
            const CanvasArea common = button->object().rect()->area().within(toast);
            EXPECT_FALSE(common.min.x < common.max.x && common.min.y < common.max.y) << button->object().name;
        }
        panels().CloseUI(page);
    }
}

TEST_F(Menus, SmallPiecesGoRoundInTheirPool) {
    Pool& pool = *DataManager::Instance->UIPool;
    const SceneObject& original = *DataManager::Instance->panelShowTips->showWordTips;
    SceneObject& panel = *panels().mParent();
    const auto spawn = [&] { return &pool.SetSpawn(original, Vec3(0), NoRotation, &panel, true); };
    SceneObject* pieces[] = {spawn(), spawn(), spawn()};
    EXPECT_TRUE(pieces[2]->name.ends_with("_2"));
    SceneObject* holder = pool.object().find("WordTip").get();
    EXPECT_EQ(holder->childCount(), 0U) << "three were made in advance";

    pieces[1]->setLocalScale(2);
    Pool::SetRecycleOrDestroy(pieces[1]);
    EXPECT_EQ(pieces[1]->parent(), holder);
    EXPECT_EQ(spawn(), pieces[1]);
    EXPECT_EQ(pieces[1]->localScale(), Vec3(1));
    pool.SetHideAll();
    EXPECT_EQ(spawn(), pieces[2]);

    const Ref<SceneObject> stranger = pool.SetSpawn(SceneObject::create("stranger"), Vec3(0), NoRotation, &panel, true);
    Pool::SetRecycleOrDestroy(stranger);
    frames(1);
    EXPECT_FALSE(stranger);
}

TEST_F(Menus, ASignRisesOverWhatWasRaisedAlsoWhileTheGameIsPaused) {
    TimeScale::SetPause(true);
    for (const int kind : {0, 1}) {
        SceneObject& button = SceneObject::create("button", panels().mParent().get());
        UIStart::instance->WaitTips(button, kind);
        const Ref<UiTips> sign = button.inChildren<UiTips>();
        ASSERT_TRUE(sign);
        EXPECT_EQ(sign->imageShow->sprite, sign->spUpTips.at(kind));
        run(1);
        EXPECT_TRUE(sign->object().isActive());
        run(0.5);
        EXPECT_FALSE(sign->object().isActive());
        // The next button gets another sign, since this one goes with its own.
        button.destroy();
        frames(1);
    }
}

TEST_F(Menus, ATipLetsClicksThroughToTheButtonBelow) {
    SceneObject* canvas = panels().mParent().get();
    SceneObject& button = SceneObject::create("button", canvas);
    button.add<Rect>();
    button.add<Image>();
    int clicks = 0;
    EventTriggerListener::Get(button).SetEventHandle(EnumTouchEventType::OnClick, [&](auto&...) { ++clicks; });

    PanelTip& tip = *world.resources->object("UI/PanelTip")->copyUnder(canvas).get<PanelTip>();
    tip.Init(true, button.position(), true, "点这里", Vec3(0, -120, 0), false);
    EXPECT_EQ(Vec2(tip.lightTf->position()), Vec2(button.position()));
    tap(button);
    EXPECT_EQ(clicks, 1);
    run(0.2);
    tip.isAutoHide = true;
    tap(button);
    EXPECT_EQ(clicks, 1);
}
