#include "foundation/LoadMain.h"

#include "foundation/PanelLoading.h"

static const Registered<LoadMain> registeredLoadMain;

void LoadMain::StartLoading() {
    PanelLoading::StartLoadScene("UI");
    // Nobody waits for the first load, so its panel closes by itself.
    PanelLoading::Close();
}
