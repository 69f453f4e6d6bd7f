#include "foundation/PanelLoading.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "foundation/CoroutineController.h"
#include "foundation/News.h"
#include "foundation/ResourcePool.h"
#include "foundation/UIManager.h"

static const Registered<PanelLoading> registeredPanelLoading;

namespace {
constexpr float ProgressStep = 0.02F;
constexpr float FullProgress = 0.98F;
} // namespace

SceneLoad PanelLoading::StartLoadScene(const std::string& sceneStr) {
    SceneLoad change;
    UIManager::mInstance().OpenUI(EnumUIType::PanelLoading);
    CoroutineController::mInstance().run(Load(sceneStr, change));
    return change;
}

Sequence PanelLoading::Load(std::string sceneStr, SceneLoad change) {
    Log::info("EnterLoading{}", realTime());
    const Ref<PanelLoading> panel = UIManager::mInstance().GetUI<PanelLoading>(EnumUIType::PanelLoading);
    panel->isLoading = true;
    panel->ProgressShow = 0;
    if (const Ref<SceneObject> picture = panel->object().find(sceneStr)) picture->show();
    while (panel && !panel->ShowDisprogressGress()) co_await nextFrame();

    co_await endOfFrame();
    ResourcePool::Instance().SetHideAll(); // behind the page a fight went on, and called for more
    ResourcePool::Instance().ComeHome();
    const bool came = co_await world().scenes.load(sceneStr);
    if (came) News::mInstance().SceneCame(sceneStr);

    change.finish(came);
    if (!panel) co_return;
    panel->isLoading = false;
    if (!came || panel->closeWhenLoaded) Close();
}

void PanelLoading::SetLoadGamePool() { CoroutineController::mInstance().run(LoadPool()); }

Sequence PanelLoading::LoadPool() {
    const bool came = co_await StartLoadScene("Data");
    if (!came) co_return;
    UIManager::mInstance().OpenUI(EnumUIType::PanelChapterGoal_New);
    Close();
}

void PanelLoading::Close() {
    const Ref<PanelLoading> panel = UIManager::mInstance().GetUI<PanelLoading>(EnumUIType::PanelLoading);
    if (!panel) return;
    if (panel->isLoading)
        panel->closeWhenLoaded = true;
    else
        panel->run(panel->Uncover());
}

Sequence PanelLoading::Uncover() {
    co_await nextFrame(); // the screen below has its start then
    if (!isLoading) UIManager::mInstance().CloseUI(EnumUIType::PanelLoading);
}

void PanelLoading::onEnable() { Show(0); }

bool PanelLoading::ShowDisprogressGress() {
    ProgressShow += ProgressStep;
    Show(ProgressShow);
    return ProgressShow >= FullProgress;
}

void PanelLoading::Show(float progress) {
    progressImg->fillAmount = progress;
    progressNum->text = std::to_string(static_cast<int>(progress * 100)) + "%";
    const Vec3 from = particle_load->localPosition();
    const float way = particle_end->localPosition().x - from.x;
    Vec3 light = lightTf->localPosition();
    light.x = from.x + way * progress;
    lightTf->setLocalPosition(light);
}
