#pragma once
#include "engine/canvas/Text.h"
#include "stage/StoryDialogMgr.h"

/// Tells a dialog over the paused stage, line by line, each with its speaker on the left or right.
class PanelDialog : public Component {
public:
    static Ref<PanelDialog> self;

    Need<Text> textDialog;
    std::array<Need<SceneObject>, 10> playerLeft, playerRight; ///< by `DialogRole`
    Need<SceneObject> left, right;                             ///< the sides that they stand on
    Need<SceneObject> gObjPanel;                               ///< the frame of the text

    void Init(StroyDialog& story);
    void NextWord(); ///< the next line comes at once
    void DialogEnd();

    void onCreate() override { self = this; }

    FIELDS(PanelDialog, textDialog, playerLeft, playerRight, left, right, gObjPanel)
    OPERATIONS(PanelDialog, NextWord, DialogEnd)

private:
    Sequence Speak();
    void Show(const DialogDetails& line);
    void ShowFilm();
    bool OfferTrial() const; ///< false when there is none to make

    StroyDialog dialog;  ///< the one being told
    bool isNext = false; ///< the player asks for the next line
    Ref<Timeline> film;  ///< the cutscene that runs after it
};

/// Takes the player's taps during a dialog.
class PanelJuqing : public Component {
public:
    Need<SceneObject> btnSkip, btnNext;

    void onEnable() override;

    FIELDS(PanelJuqing, btnSkip, btnNext)
};

enum class DialogEnum : int {
    Dialog_All = 0,  ///< the whole text at once
    Dialog_Word = 1, ///< letter by letter
};

/// Types a text letter by letter.
class DoDialogAni : public Component {
public:
    Need<Text> dialogTX;
    DialogEnum dialogEnum = DialogEnum::Dialog_Word;
    bool ignoreTime = false; ///< goes on while the game is paused
    float intervalTime = 0;  ///< seconds between two steps
    int dialogIndex = 1;     ///< letters typed in each step

    void SetDialogStr(const std::string& str); ///< begins to type it
    void SetDialogOver();                      ///< shows all of it

    void onEnable() override;

    FIELDS(DoDialogAni, dialogTX, dialogEnum, ignoreTime, intervalTime, dialogIndex)

private:
    Sequence Type();

    std::string text;
    bool showDialogAni = false; ///< it types
};
