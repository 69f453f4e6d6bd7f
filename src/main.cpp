#include "engine/Log.h"
#include "engine/World.h"
#include "engine/input/Input.h"
#include "engine/sound/Sounds.h"
#include "platform/Options.h"
#include "platform/Recording.h"
#include "platform/Screen.h"
#include "platform/Speaker.h"

#include <algorithm>
#include <chrono>
#include <random>

#include <SDL.h>

namespace {

constexpr char Title[] = "Game";
constexpr double PictureFrame = 1.0 / 60; // pictures come out the same every time
constexpr LocalTime PictureDate{std::chrono::local_days{std::chrono::year{2026} / 1 / 15} + std::chrono::hours{12}};

/// The folder of that name above the program, or in the current one.
std::filesystem::path findAssets() {
    char* const folder = SDL_GetBasePath();
    std::filesystem::path at = folder ? folder : ".";
    SDL_free(folder);
    for (; at != at.root_path(); at = at.parent_path())
        if (std::filesystem::exists(at / "assets")) return at / "assets";
    return "assets";
}

std::filesystem::path playersFolder() {
    char* const folder = SDL_GetPrefPath(nullptr, "side-scroller");
    const std::filesystem::path found = folder ? folder : ".";
    SDL_free(folder);
    return found;
}

void takePictures(World& world, Screen& screen, Recording& touches, const Options& options) {
    for (const Options::Picture& picture : options.pictures) {
        bool taken = false;
        world.draw = [&] {
            if (world.clock.realTime() < picture.at) return;
            screen.draw();
            screen.save(picture.file);
            taken = true;
        };
        while (!taken && !world.isQuitting()) {
            touches.play(world.clock.realTime() + PictureFrame);
            world.step(PictureFrame);
        }
        world.draw = {};
        if (!taken) throw std::runtime_error("the game ended before " + picture.file.string() + " was due");
    }
}

void play(World& world, Screen& screen, Recording& touches) {
    Speaker* speaker = nullptr;
    try {
        auto found = std::make_unique<Speaker>();
        speaker = found.get();
        world.sounds->device = std::move(found);
    } catch (const std::exception& none) {
        Log::info("no sound: {}", none.what());
    }
    world.draw = [&] {
        screen.draw();
        screen.window.show();
    };

    using Clock = std::chrono::steady_clock;
    Clock::time_point before = Clock::now();
    for (bool isPaused = false; !world.isQuitting();) {
        screen.window.readEvents();
        if (isPaused == screen.window.isActive()) {
            isPaused = !isPaused;
            if (isPaused) world.input->breakTouches();
            world.setPaused(isPaused);
            if (speaker) speaker->setPaused(isPaused);
        }
        if (isPaused) {
            screen.window.waitForEvent();
            continue;
        }
        const Clock::time_point now = Clock::now();
        const double seconds = std::chrono::duration<double>(now - std::exchange(before, now)).count();
        touches.play(world.clock.realTime() + std::min(seconds, ::Clock::LongestFrame));
        world.step(seconds);
    }
}

/// Whether the player wants to try again.
bool asksForMore(const std::string& cause) {
    const SDL_MessageBoxButtonData buttons[] = {{SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT, 0, "退出"},
                                                {SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT, 1, "重试"}};
    const std::string text = "暂时无法读取存档。请关闭正在运行的另一个游戏，然后重试。\n\n" + cause;
    const SDL_MessageBoxData box{SDL_MESSAGEBOX_WARNING, nullptr, Title, text.c_str(), 2, buttons, nullptr};
    int answer = 0;
    return SDL_ShowMessageBox(&box, &answer) == 0 && answer == 1;
}

void run(const Options& options) {
    World::Settings settings;
    settings.assets = options.assets.empty() ? findAssets() : options.assets;
    const auto hasScene = [&](const std::string& name) {
        return std::filesystem::exists(settings.assets / "scenes" / (name + ".json"));
    };
    const std::string scene = !options.scene.empty() ? options.scene : hasScene("First") ? "First" : "Yard";
    if (!hasScene(scene)) throw std::runtime_error("there is no scene " + scene);
    Recording touches;
    if (!options.touches.empty()) touches = Recording(options.touches);

    const bool takesPictures = !options.pictures.empty();
    settings.preferences = options.store ? *options.store : takesPictures ? "" : playersFolder() / "progress.db";
    if (!takesPictures) settings.seed = std::random_device()();
    Screen screen(Title, options.window, takesPictures);
    std::optional<World> begun;
    while (!begun) try {
            begun.emplace(settings);
        } catch (const std::exception& failure) {
            if (takesPictures || !asksForMore(failure.what())) throw;
        }
    World& world = *begun;
    world.input->resize(options.window);
    if (takesPictures)
        world.clock.setCalendar(
            [&] { return PictureDate + std::chrono::seconds(static_cast<int>(world.clock.realTime())); });
    world.scenes.load(scene);
    world.step(0); // the scene stands at its end
    takesPictures ? takePictures(world, screen, touches, options) : play(world, screen, touches);
}

} // namespace

int main(int count, char** words) try {
    const std::optional<Options> options = Options::read({words + 1, words + count});
    if (!options) {
        std::fputs(Options::Help, stdout);
        return 0;
    }
    run(*options);
    return 0;
} catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
    return 1;
}
