#pragma once
#include "sdk/JavaBridge.h"

#include <map>
#include <set>

/// Plays the Java side where there is none: knows all its classes, remembers every call, and answers what it was told
/// to. Told nothing, it answers as a phone without network would.
class JavaStandIn : public JavaSide {
public:
    struct Call {
        std::string className, method;
        std::vector<JavaValue> arguments;
    };
    using Answer = std::function<std::optional<JavaValue>(const std::vector<JavaValue>& arguments)>;

    std::vector<Call> calls;                            ///< in order
    std::vector<std::string> pages;                     ///< opened in the browser
    std::map<std::string, Answer, std::less<>> answers; ///< by method
    std::map<std::string, std::string> posts;           ///< answers of the test service, by path
    std::set<std::string> missingClasses;
    bool network = true;

    void answer(const std::string& method, JavaValue value) {
        answers[method] = [value](const auto&) { return value; };
    }
    int count(std::string_view method) const;

    bool hasClass(const std::string& name) override { return !missingClasses.contains(name); }
    std::optional<JavaValue> call(const std::string& className, const std::string& method,
                                  const std::vector<JavaValue>& arguments) override;
    bool hasNetwork() override { return network; }
    std::string post(const std::string& path, const std::vector<std::pair<std::string, std::string>>& form) override;
    void browse(const std::string& address) override { pages.push_back(address); }
};
