#include "engine/canvas/InputField.h"

#include "engine/SceneObject.h"
#include "engine/World.h"
#include "engine/canvas/Characters.h"
#include "engine/canvas/Interface.h"

#include <cmath>

static const Registered<InputField> registeredInputField;

void InputField::setText(std::string_view text) {
    std::string taken;
    for (int count = 0; !text.empty() && (limit <= 0 || count < limit);) {
        const std::string_view character = takeCharacter(text);
        if (static_cast<unsigned char>(character[0]) < ' ' || character[0] == 127) continue;
        taken += character;
        ++count;
    }
    if (taken == text_) return;
    text_ = std::move(taken);
    show();
    if (changed) guarded(this, "changed", changed);
}

void InputField::type(std::string_view typed) {
    std::string text = text_;
    while (!typed.empty()) {
        const std::string_view character = takeCharacter(typed);
        if (character == "\n") {
            setText(text);
            return world().interface->setTypingField({});
        }
        if (character == "\b")
            text = firstCharacters(text, std::max<std::size_t>(characterCount(text), 1) - 1);
        else
            text += character;
    }
    setText(text);
}

bool InputField::isTyping() const { return world().interface->typingField().get() == this; }

void InputField::onClick(PointerEvent&) { world().interface->setTypingField(this); }

void InputField::onDisable() {
    if (isTyping()) world().interface->setTypingField({});
}

void InputField::endTyping() {
    show();
    guarded(this, "ended", [&] {
        if (ended) ended();
        call.run(*this, 0, text_);
    });
}

void InputField::onLateFrame() {
    if (isTyping()) show();
}

void InputField::show() {
    // A blinking line stands where the next character goes.
    const bool caret = isTyping() && std::fmod(realTime(), 1) < 0.5;
    if (label) label->text = caret ? text_ + "|" : text_;
    if (hint) hint->setActive(text_.empty() && !isTyping());
}
