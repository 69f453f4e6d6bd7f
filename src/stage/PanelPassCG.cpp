#include "stage/PanelPassCG.h"

#include "foundation/CoroutineController.h"
#include "foundation/PanelLoading.h"
#include "stage/CinemaMgr.h"
#include "stage/LevelManger.h"
#include "stage/StageExit.h"

static const Registered<PanelPassCG> registeredPanelPassCG;

void PanelPassCG::onStart() { PanelLoading::Close(); }

void PanelPassCG::Skip() {
    if (const Ref<CinemaMgr> playing = LevelManger::Instance->cinemaMgrPlaying) playing->QuitCG();
}

void PanelPassCG::PassCG() {
    CoroutineController::mInstance().run(StageExit::StartGoBackCapter(EnumUIType::PanelPassCG));
}
