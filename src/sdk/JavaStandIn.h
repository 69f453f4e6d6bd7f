#pragma once
#include "sdk/JavaBridge.h"

#include <map>
#include <set>

/// Plays the Java side and the maker's test service where there are none: knows all classes, remembers every call, and
/// answers what it was told to. What answers later, the real side would send with `JavaBridge::Send`.
class JavaStandIn : public JavaSide {
public:
    struct Call {
        std::string className; ///< empty for a form and for a page in the browser
        std::string method;    ///< or the form's path, or "browse"
        std::vector<JavaValue> arguments;
    };
    using Answer = std::function<std::optional<JavaValue>(const std::vector<JavaValue>& arguments)>;

    std::vector<Call> calls;                            ///< in order
    std::map<std::string, Answer, std::less<>> answers; ///< by method
    std::set<std::string> missingClasses, missingMethods;
    bool network = true;

    void answer(const std::string& method, JavaValue value) {
        answers[method] = [value = std::move(value)](const auto&) { return value; };
    }
    int count(std::string_view method) const;

    bool hasClass(const std::string& name) override { return !missingClasses.contains(name); }
    JavaResult call(const std::string& className, const std::string& method,
                    const std::vector<JavaValue>& arguments) override;
    bool hasNetwork() override { return network; }
    std::string post(const std::string& path, const std::vector<std::pair<std::string, std::string>>& form) override;
    void browse(const std::string& address) override { call("", "browse", {address}); }
};
