#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/Toggle.h"

enum class LanguageEnum : int;

/// Settings: sound, the controls of the fight, language, help and about texts. One page shows at a time.
class PanelGameSetting : public Component {
public:
    Need<SceneObject> panelOption, panelHelp, panelAbout;
    Need<SceneObject> musicOn, musicOff; ///< the two faces of the sound switch
    Need<Toggle> togForward, togCross;   ///< the pad or the cross stick
    Need<ScrollView> helpView;
    Need<Rect> tfContent; ///< what scrolls in it
    Need<Text> helpContent, aboutContent;
    Need<SceneObject> moreTF;        ///< the way to more games, if the build has one
    Need<SceneObject> LanguageRoot;  ///< the box of languages that drops down
    Need<SceneObject> LanguageLayer; ///< the list in that box

    void BtnSound();
    void BtnHelp() { ShowPage(*panelHelp); }
    void BtnAbout() { ShowPage(*panelAbout); }
    void BtnConfirmHelp() { OnClickBackOption(); }
    void BtnConfirmAbout() { OnClickBackOption(); }
    void OnClickBackOption() { ShowPage(*panelOption); } ///< from wherever
    void BtnMore();
    void OnClickMoveDown();
    void OnClickSure();
    void BtnBack();
    void OnLanguageClick();
    /// A choice in the language list.
    void SetGameLanguage(bool isOn, LanguageEnum id);

    void onCreate() override;
    void onEnable() override;
    void onStart() override;

    FIELDS(PanelGameSetting, panelOption, panelHelp, panelAbout, musicOn, musicOff, togForward, togCross, helpView,
           tfContent, helpContent, aboutContent, moreTF, LanguageRoot, LanguageLayer)
    OPERATIONS(PanelGameSetting, BtnSound, BtnHelp, BtnAbout, BtnConfirmHelp, BtnConfirmAbout, OnClickBackOption,
               BtnMore, OnClickMoveDown, OnClickSure, BtnBack, OnLanguageClick)

private:
    void ShowPage(SceneObject& page);
    void ShowSoundFace();
    void ListLanguages();
    void FitHelp();
    Sequence ScrollHelp();
};
