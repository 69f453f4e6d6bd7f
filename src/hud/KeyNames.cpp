#include "hud/KeyNames.h"

#include "engine/EnumNames.h"
#include "hud/KeyFinger.h"
#include "hud/Keyboard.h"

static const Registered<KeyNames> registeredKeyNames;

static std::string NameOf(Key key) {
    switch (key) {
    case Key::Left: return "←";
    case Key::Right: return "→";
    case Key::Space: return "空格";
    case Key::Enter: return "回车";
    default: return std::string(nameOf(key));
    }
}

void KeyNames::onFrame() {
    std::string& text = object().get<Text>()->text;
    text.clear();
    if (!Keyboard::Instance || !Keyboard::Instance->IsInUse()) return;
    // The control is among the lesson's own parts now. Enter follows any lesson; it counts where the control has no
    // key.
    std::vector<Ref<KeyFinger>> fingers = lesson->object().allInChildren<KeyFinger>();
    if (fingers.size() > 1)
        std::erase_if(fingers, [&](const auto& one) { return one->object().isBelow(*lesson->handParentRTF); });
    // Arrows first, then the letters that do the same.
    for (std::size_t i = 0; !fingers.empty() && i < fingers.front()->keys.size(); ++i) {
        text += i == 0 ? "按键" : " 或";
        for (const Ref<KeyFinger>& one : fingers)
            if (i < one->keys.size()) text += " " + NameOf(one->keys[i]);
    }
}
