#include "engine/canvas/Text.h"

#include "engine/ComponentType.h"

#include <optional>

static const Registered<Text> registeredText;

namespace {

constexpr struct {
    std::string_view name;
    Color color;
} NamedColors[] = {
    {"white", {1, 1, 1}},      {"black", {0, 0, 0}},         {"red", {1, 0, 0}},
    {"green", {0, 0.5F, 0}},   {"blue", {0, 0, 1}},          {"yellow", {1, 1, 0}},
    {"orange", {1, 0.65F, 0}}, {"grey", {0.5F, 0.5F, 0.5F}}, {"purple", {0.5F, 0, 0.5F}},
};

std::optional<Color> parseColor(std::string_view text) {
    if (text.size() >= 2 && (text[0] == '\'' || text[0] == '"') && text.back() == text[0])
        text = text.substr(1, text.size() - 2);
    for (const auto& one : NamedColors)
        if (one.name == text) return one.color;
    return colorFrom(text);
}

} // namespace

void Text::runs(std::vector<Run>& out) const {
    out.clear();
    const auto add = [&](std::string_view part, const Color& ink) {
        if (!part.empty()) out.push_back({part, ink});
    };
    if (text.find('<') == std::string::npos) return add(text, color);
    // Marks nest; what is no whole mark stays in the text as it is.
    std::vector<Color> colors{color};
    std::string_view rest = text;
    std::size_t from = 0;
    for (std::size_t at = 0; (at = rest.find('<', at)) != std::string_view::npos;) {
        const std::size_t end = rest.find('>', at);
        if (end == std::string_view::npos) break;
        const std::string_view mark = rest.substr(at + 1, end - at - 1);
        const std::optional<Color> opened = mark.starts_with("color=") ? parseColor(mark.substr(6)) : std::nullopt;
        const bool closes = mark == "/color" && colors.size() > 1;
        if (!opened && !closes) {
            ++at;
            continue;
        }
        add(rest.substr(from, at - from), colors.back());
        if (opened)
            colors.push_back(*opened * Color{1, 1, 1, color.a}); // a text fades as a whole
        else
            colors.pop_back();
        from = at = end + 1;
    }
    add(rest.substr(from), colors.back());
}

std::vector<Text::Run> Text::runs() const {
    std::vector<Run> out;
    runs(out);
    return out;
}
