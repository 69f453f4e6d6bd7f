#pragma once
#include "engine/Component.h"
#include "engine/canvas/Text.h"
#include "engine/content/ContentCall.h"

#include <functional>

/// A line the player types into, after a tap on it.
class InputField final : public Component {
public:
    Need<Text> label;      ///< shows what was typed
    Ref<SceneObject> hint; ///< shows while there is nothing
    int limit = 0;         ///< in characters; 0 for none
    ContentCall call;      ///< when the entry ends
    std::function<void()> changed, ended;

    const std::string& text() const { return text_; }
    void setText(std::string_view text); ///< cut to the limit; control characters are left out

    bool isTyping() const;

    /// Takes typed text as `Input::typed` gives it.
    void type(std::string_view typed);

    void onEnable() override { show(); }
    void onDisable() override;
    void onLateFrame() override;
    void onClick(PointerEvent&) override;

    FIELDS(InputField, label, hint, limit, call, text_)

private:
    friend class Interface;
    void endTyping();
    void show();

    std::string text_;
};
