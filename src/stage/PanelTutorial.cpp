#include "stage/PanelTutorial.h"

#include "foundation/UIManager.h"

static const Registered<PanelTutorial> registeredPanelTutorial;

void PanelTutorial::SetStartTeach(const TeachStep&) { isTeaching = true; }

void PanelTutorial::SetEndTeach() {
    if (!std::exchange(isTeaching, false)) return;
    UIManager::mInstance().CloseUI(EnumUIType::PanelTutorial);
}
