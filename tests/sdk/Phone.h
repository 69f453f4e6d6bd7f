#pragma once
#include "Started.h"
#include "sdk/JavaStandIn.h"

inline JavaStandIn& java() { return static_cast<JavaStandIn&>(*JavaBridge::Instance().side); }

inline std::string toText(const JavaValue& value) {
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    if (const auto* number = std::get_if<int>(&value)) return std::to_string(*number);
    if (const auto* flag = std::get_if<bool>(&value)) return *flag ? "true" : "false";
    return std::holds_alternative<JavaActivity>(value) ? "activity" : std::to_string(std::get<float>(value));
}

/// The calls since the last question, as "method argument argument".
inline std::vector<std::string> calls() {
    std::vector<std::string> all;
    for (const JavaStandIn::Call& one : std::exchange(java().calls, {})) {
        std::string& line = all.emplace_back(one.method);
        for (const JavaValue& argument : one.arguments) line.append(" ").append(toText(argument));
    }
    return all;
}

/// A phone's Java side without the game.
class BarePhone : public Game {
protected:
    BarePhone() { JavaBridge::Instance().mode = RunMode::Device; }
};

/// The game on a phone whose Java side says what the test tells it to.
class Phone : public Started {
protected:
    explicit Phone(const std::function<void()>& prepare = {})
        : Started([prepare] {
              JavaBridge::Instance().mode = RunMode::Device;
              if (prepare) prepare();
          }) {
        frames(1);
        java().calls.clear();
    }

    /// A message of the Java side to the maker's SDK.
    static void say(const std::string& operation, const std::string& text = "") {
        EXPECT_TRUE(JavaBridge::Send("LCorvalin", operation, text)) << operation;
    }
};
