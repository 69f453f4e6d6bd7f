#include "platform/Recording.h"

#include "engine/EnumNames.h"
#include "engine/Log.h"
#include "engine/SceneObject.h"
#include "engine/World.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/Rect.h"
#include "engine/content/ContentCall.h"
#include "engine/input/Input.h"

#include <algorithm>
#include <fstream>
#include <memory>
#include <sstream>
#include <stdexcept>

namespace {

constexpr double TapTime = 0.1; // seconds from down to up
constexpr int DragSteps = 12;
constexpr int Thumb = 0; // the finger that taps and drags

/// Where something is done: a point of the screen, or an object wherever it is by then.
struct Place {
    Vec2 part{0.5F};
    std::string object;

    Vec2 onScreen() const {
        if (object.empty()) return part * world().input->screenSize();
        const Ref<SceneObject> found = world().objects.find(object);
        if (!found || !found->rect()) {
            Log::fault("recorded touch: \"{}\" is not on the canvas", object);
            return Vec2(-1);
        }
        const Rect& rect = *found->rect();
        return world().interface->toScreen(found->toWorld(Vec3(rect.corner() + rect.size() / 2.0F, 0)));
    }
};

template <class T>
T next(std::istringstream& words) {
    T value;
    if (!(words >> value)) throw std::invalid_argument("something is missing");
    return value;
}

Place nextPlace(std::istringstream& words) {
    const auto start = words.tellg();
    Place place;
    if (words >> place.part.x >> place.part.y) return place;
    words.clear();
    words.seekg(start);
    place.object = next<std::string>(words);
    return place;
}

Key nextKey(std::istringstream& words) {
    const std::string name = next<std::string>(words);
    if (const std::optional<Key> key = valueOf<Key>(name)) return *key;
    throw std::invalid_argument("there is no key " + name);
}

/// The rest of the line, with \b and \n as what they mean.
std::string nextText(std::istringstream& words) {
    std::string text;
    std::getline(words >> std::ws, text);
    for (const auto& [written, meant] : {std::pair("\\b", "\b"), std::pair("\\n", "\n")})
        for (std::size_t at = 0; (at = text.find(written, at)) != std::string::npos;) text.replace(at, 2, meant);
    return text;
}

} // namespace

Recording::Recording(const std::filesystem::path& file) {
    std::ifstream lines(file);
    if (!lines) throw std::runtime_error("can't read " + file.string());
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        try {
            read(line);
        } catch (const std::invalid_argument& wrong) {
            throw std::runtime_error(file.string() + ":" + std::to_string(number) + ": " + wrong.what());
        }
    }
    std::ranges::stable_sort(events_, [](const Event& a, const Event& b) { return a.at < b.at; });
    std::ranges::reverse(events_);
}

void Recording::read(const std::string& line) {
    std::istringstream words(line.substr(0, line.find('#')));
    if ((words >> std::ws).eof()) return;
    const double at = next<double>(words);
    const std::string what = next<std::string>(words);
    const auto add = [&](double when, std::function<void()> run) { events_.push_back({when, std::move(run)}); };

    if (what == "tap") {
        const Place place = nextPlace(words);
        add(at, [place] { world().input->touch(Thumb, place.onScreen()); });
        add(at + TapTime, [] { world().input->lift(Thumb); });
    } else if (what == "drag") {
        const Place from = nextPlace(words), to = nextPlace(words);
        const double seconds = next<double>(words);
        // Both places count as they are when the finger comes down, whatever it moves.
        const auto way = std::make_shared<std::pair<Vec2, Vec2>>();
        add(at, [=] { *way = {from.onScreen(), to.onScreen()}; });
        for (int i = 0; i <= DragSteps; ++i)
            add(at + seconds * i / DragSteps, [=] {
                world().input->touch(Thumb, glm::mix(way->first, way->second, static_cast<float>(i) / DragSteps));
            });
        add(at + seconds + TapTime, [] { world().input->lift(Thumb); });
    } else if (what == "down" || what == "move") {
        const int finger = next<int>(words);
        const Place place = nextPlace(words);
        add(at, [=] { world().input->touch(finger, place.onScreen()); });
    } else if (what == "up") {
        const int finger = next<int>(words);
        add(at, [=] { world().input->lift(finger); });
    } else if (what == "key" || what == "hold" || what == "release") {
        const Key key = nextKey(words);
        if (what != "release") add(at, [=] { world().input->press(key); });
        if (what != "hold") add(what == "key" ? at + TapTime : at, [=] { world().input->release(key); });
    } else if (what == "type") {
        const std::string text = nextText(words);
        add(at, [=] { world().input->type(text); });
    } else if (what == "call") {
        const std::string name = next<std::string>(words);
        int number = 0;
        words >> number;
        const std::size_t dot = std::min(name.find('.'), name.size() - 1);
        add(at, [=, call = ContentCall{name.substr(0, dot), name.substr(dot + 1)}] {
            for (const Ref<Component>& one : world().objects.all<Component>())
                if (one->type().name == call.component) return call.run(*one, number);
            Log::fault("there is no {} to call", call.component);
        });
    } else if (what == "scene") {
        const std::string name = next<std::string>(words);
        add(at, [=] { world().scenes.load(name); });
    } else {
        throw std::invalid_argument("nobody can \"" + what + "\"");
    }
}

void Recording::play(double until) {
    while (!events_.empty() && events_.back().at <= until) {
        events_.back().run();
        events_.pop_back();
    }
}
