#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/InputField.h"

class PanelMain;

/// Over the title: turns a code into presents. The service's answer may come when the title has long been left.
class CodePanel : public Component {
public:
    Need<InputField> cdkeyInput;
    Need<PanelMain> panelMain; ///< shows the messages

    void Exit();
    virtual void Sure();

    void onEnable() override { cdkeyInput->setText(""); }

    FIELDS(CodePanel, cdkeyInput, panelMain)
    OPERATIONS(CodePanel, Exit, Sure)
};

/// The maker's codes. Developers can have things and stages by codes of their own, "ITEM_COUNT_0", "0_0_1" for all
/// energy stones and "0_STAGE_2".
class PanelCode : public CodePanel {
public:
    std::string TestCode; ///< lets developer codes in for the rest of the run; empty: nothing does

    void Sure() override;

    FIELDS(PanelCode, TestCode)

private:
    void TakeTestCode(const std::string& code);
};

/// The codes of a platform, whose own app has more of them.
class PanelCode8061 : public CodePanel {
public:
    static constexpr const char* packageName = "zuv.i8061.zirazoriru";

    std::string url; ///< where the app can be had

    void Paste();
    void CheckApk();

    FIELDS(PanelCode8061, url)
    OPERATIONS(PanelCode8061, Paste, CheckApk)
};
