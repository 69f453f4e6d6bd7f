#include "screens/title_chapters/PanelLoginVideo.h"

#include "engine/World.h"
#include "engine/content/Resources.h"
#include "foundation/SoundManager.h"
#include "foundation/UIManager.h"
#include "progress/DataManager.h"

static const Registered<PanelLoginVideo, PanelGongGao> registeredPanelLoginVideo;

void PanelLoginVideo::onCreate() {
    if (!player) return;
    player->file = (world().resources->root() / videoName).string();
    player->play();
}

void PanelLoginVideo::OnClickWatchVideo() {
    DataManager::Instance->OnVideoGiftPackgeClick(VideoWatchPos::LoginVideo, [self = Ref(this)](VideoWatchPos pos) {
        DataManager::Instance->WatchVideoGetAward(pos);
        if (self) self->OnClickBack();
    });
}

void PanelLoginVideo::OnClickBack() {
    SoundManager::Click();
    UIManager::mInstance().CloseUI(EnumUIType::PanelLoginVideo);
}

void PanelGongGao::onEnable() {
    UIManager::mInstance().PanelAction.Add(*this, [this] { OnClickBack(); });
}

void PanelGongGao::OnClickBack() {
    SoundManager::Click();
    UIManager::mInstance().CloseUI(EnumUIType::PanelGongGao);
}
