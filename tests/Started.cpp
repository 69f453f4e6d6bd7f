#include "Started.h"

#include "engine/EnumNames.h"
#include "foundation/ResourcePool.h"
#include "progress/DataManager.h"
#include "progress/LPlayerUtils.h"
#include "stage/GameManager.h"

Started::Started(std::function<void()> prepare, World::Settings settings)
    : Game(std::move(settings)), prepare_(std::move(prepare)) {
    begin();
}

void Started::startAgain() {
    restart();
    begin();
}

void Started::startKilled() {
    restartKilled();
    begin();
}

void Started::begin() {
    if (prepare_) prepare_();
    world.scenes.load("First");
    frames(1);
    ResourcePool::Instance().PreSpawnNumWithFrame = 0; // most tests need few of its copies
    if (DataManager::Instance) DataManager::Instance->testAdTime = 0;
}

void Started::finishLoading() {
    do frames(1); // the first one opens it
    while (panels().IsOpen(EnumUIType::PanelLoading) && world.clock.frame() < 200);
    ASSERT_FALSE(panels().IsOpen(EnumUIType::PanelLoading));
}

static void acceptPolicy() { LPlayerUtils::Save("HasShowUserPolicy", 1); }

Menus::Menus() : Started(acceptPolicy) { finishLoading(); }

OnDisk::OnDisk() : Started(acceptPolicy, {.preferences = path / "progress.db"}) {
    finishLoading();
    GameManager::Instance->TakeSevenLogin();
    panels().CloseUI(EnumUIType::PanelSevenLogin);
    panels().OpenUI(EnumUIType::PanelMain);
    run(2);
}

void Started::tap(EnumUIType panel, const std::string& path) {
    const Ref<SceneObject> top = panels().GetUIObject(panel);
    SceneObject* found = top ? detail::findBelow(*top, path) : nullptr;
    ASSERT_TRUE(found) << path;
    tap(*found);
}

void Started::tap(SceneObject& object) {
    ASSERT_TRUE(object.isActive()) << object.path();
    const auto place = [&] { return world.interface->toScreen(object.position()); };
    while (!panels().mIsCanCallEvent || world.interface->isStraySecondTap(place())) frames(1); // as a player does
    world.input->touch(0, place());
    frames(1);
    world.input->lift(0);
    frames(1);
}

void Started::press(Key key) {
    world.input->press(key);
    frames(1);
    world.input->release(key);
    frames(1);
}

std::string Started::openPages() {
    std::string names;
    for (const auto& [page, panel] : panels().dicOpenUIs) names += std::string(nameOf(page)) + " ";
    return names;
}
