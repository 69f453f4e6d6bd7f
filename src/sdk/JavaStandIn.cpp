#include "sdk/JavaStandIn.h"

#include <algorithm>

int JavaStandIn::count(std::string_view method) const {
    return static_cast<int>(std::ranges::count_if(calls, [&](const Call& one) { return one.method == method; }));
}

JavaResult JavaStandIn::call(const std::string& className, const std::string& method,
                             const std::vector<JavaValue>& arguments) {
    if (missingMethods.contains(method)) return {{}, "GetStaticMethodID Error"};
    calls.push_back({className, method, arguments});
    const auto found = answers.find(method);
    return {found == answers.end() ? std::nullopt : found->second(arguments)};
}

std::string JavaStandIn::post(const std::string& path, const std::vector<std::pair<std::string, std::string>>& form) {
    std::vector<JavaValue> fields;
    for (const auto& [name, value] : form) fields.emplace_back(name + "=" + value);
    const auto answer = call("", path, fields).answer;
    return answer ? std::get<std::string>(*answer) : "";
}
