#pragma once
#include "engine/SceneObject.h"
#include "foundation/TimeScale.h"
#include "progress/SceneRecords.h"

/// A chest found in a stage: a video opens it.
class GameBoxPanel : public Component {
public:
    Need<SceneObject> obj_BoxPanel, obj_MakeSureExit; ///< the chest, and the question whether to leave it
    std::vector<DropItem> listDrop;                   ///< what may be in it

    void OnclickVideo();
    void OnClickExit() { AskToLeave(true); }
    void OnclickCancel() { AskToLeave(false); }
    void OnclickSure();
    void GetReward();

    void onEnable() override;
    void onDisable() override;

    FIELDS(GameBoxPanel, obj_BoxPanel, obj_MakeSureExit, listDrop)
    OPERATIONS(GameBoxPanel, OnclickVideo, OnClickExit, OnclickCancel, OnclickSure)

private:
    void AskToLeave(bool isAsking);
    void Close();

    OwnPause pause;
    bool isClosed = false;
};
