#pragma once
#include "engine/SceneObject.h"
#include "engine/effects/Timeline.h"
#include "engine/sound/SoundClip.h"

/// When in a stage a dialog is told.
enum class DialogPath : int { Path_ChapterStart = 0, Path_ChapterEnd = 1, Path_ChapterMiddle = 2 };

/// Who speaks.
enum class DialogRole : int {
    Kesun = 0,
    Liche = 1,
    Weiqiongnuokun = 2,
    Hengxiu = 3,
    Yonghuyuan = 4,
    Jixie = 5,
    Jiuji = 6,
    Dark = 7,
    Pet = 8,
    Pilot = 9,
};

/// A line.
struct DialogDetails {
    bool isLeft = false; ///< its speaker's side
    DialogRole roleType = DialogRole::Kesun;
    std::string dialogTx;
    float delaytime = 5; ///< seconds until the next one

    FIELDS(DialogDetails, isLeft, roleType, dialogTx, delaytime)
};

struct StroyDialog {
    int chapterI = 0; ///< the stage
    DialogPath dialogPath = DialogPath::Path_ChapterStart;
    std::vector<DialogDetails> dialogList;
    bool beShow = false;        ///< it has been told in this visit
    bool isOnce = false;        ///< heard or skipped once, it is told for good
    Ref<Timeline> film;         ///< a cutscene that follows the last line of an end, before the result
    Asset<SoundClip> filmMusic; ///< without one the stage's goes on

    FIELDS(StroyDialog, chapterI, dialogPath, dialogList, beShow, isOnce, film, filmMusic)
};

/// The dialogs of a scene's stages. They are told anew at each visit, but for those that are told for good.
class StoryDialogMgr : public Component {
public:
    static Ref<StoryDialogMgr> self; ///< empty in scenes without dialogs

    std::vector<StroyDialog> storyDialog;

    /// The one that is due at this point of a stage, or null.
    static StroyDialog* beShowDialog(int chapterI, DialogPath path);
    /// Tells the one that is due in the chosen stage; false when there is none.
    static bool Tell(DialogPath path);

    /// Whether one has been told for good. The player's store has an entry for each place of each stage.
    static bool beShowDialogFlag(const StroyDialog& dialog);
    static void SetDialogFlag(const StroyDialog& dialog);

    void onCreate() override { self = this; }

    FIELDS(StoryDialogMgr, storyDialog)
};

/// A place in the very first stage where the story goes on, once.
class ChangePlayer : public Component {
public:
    void onTriggerEnter(SceneObject& other) override;
};
