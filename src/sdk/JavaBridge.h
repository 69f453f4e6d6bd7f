#pragma once
/// The way to the phone's Java side: the maker's services, the channels' logins and the adverts.

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <variant>
#include <vector>

/// Where the game runs.
enum class RunMode : int {
    Device,          ///< a phone with the Java side
    DevelopmentHost, ///< a developer's computer: the services are played by a stand-in
    Other,           ///< anything else: no services at all
};

/// The phone's screen that Java pages open from, as an argument.
struct JavaActivity {
    bool operator==(const JavaActivity&) const = default;
};

/// An argument or an answer of a Java call.
using JavaValue = std::variant<bool, int, float, std::string, JavaActivity>;

/// What a Java call came to.
struct JavaResult {
    std::optional<JavaValue> answer; ///< void methods give none
    std::string error = {};          ///< why it failed; empty when it didn't
};

/// The Java side itself. It never throws.
class JavaSide {
public:
    virtual ~JavaSide() = default;
    virtual bool hasClass(const std::string& name) = 0;
    virtual JavaResult call(const std::string& className, const std::string& method,
                            const std::vector<JavaValue>& arguments) = 0;
    virtual bool hasNetwork() = 0;

    // For a development host, which has no Java classes.
    /// Sends a form to the maker's test service; the result is its answer.
    virtual std::string post(const std::string& path, const std::vector<std::pair<std::string, std::string>>& form) = 0;
    virtual void browse(const std::string& address) = 0; ///< opens a page in the browser
};

/// An opened Java class with its static methods. One that couldn't be opened is empty: calls do nothing.
class JavaClass {
public:
    JavaClass() = default;

    explicit operator bool() const { return side_ != nullptr; }
    const std::string& name() const { return name_; }

    /// False when the method couldn't be called or failed, which the log tells.
    template <class... Args>
    bool call(const std::string& method, Args&&... arguments) const {
        return callWith(method, {toValue(std::forward<Args>(arguments))...});
    }
    bool callWith(const std::string& method, const std::vector<JavaValue>& arguments) const {
        return side_ && reach(method, arguments).error.empty();
    }
    /// The answer, or the given one when there is none of its type.
    template <class Answer, class... Args>
    Answer ask(const std::string& method, Answer otherwise, Args&&... arguments) const {
        if (!side_) return otherwise;
        const auto answer = reach(method, {toValue(std::forward<Args>(arguments))...}).answer;
        const Answer* found = answer ? std::get_if<Answer>(&*answer) : nullptr;
        return found ? *found : otherwise;
    }

private:
    friend class JavaBridge;
    JavaClass(JavaSide& side, std::string name) : side_(&side), name_(std::move(name)) {}

    JavaResult reach(const std::string& method, const std::vector<JavaValue>& arguments) const;

    static JavaValue toValue(const char* text) { return std::string(text); }
    template <class T>
    static JavaValue toValue(T&& value) {
        return std::forward<T>(value);
    }

    JavaSide* side_ = nullptr;
    std::string name_;
};

/// A component that hears the Java side's messages: it may call each of its listed operations, and no other
/// component's.
class JavaListener {
protected:
    virtual ~JavaListener() = default;
};

class JavaBridge {
public:
    static JavaBridge& Instance();

    JavaBridge();

    RunMode mode = RunMode::DevelopmentHost;
    std::unique_ptr<JavaSide> side; ///< a stand-in unless a platform brings the real one

    static bool OnDevice() { return Instance().mode == RunMode::Device; }
    static bool OnDevelopmentHost() { return Instance().mode == RunMode::DevelopmentHost; }

    /// Opens a Java class; there are none but on a device.
    static JavaClass Open(const std::string& className);

    /// A message of the Java side: calls a listed operation of a `JavaListener` on the named object, with a text or
    /// without. False when there is no such object or operation.
    static bool Send(const std::string& objectName, const std::string& operation, const std::string& text);
};
