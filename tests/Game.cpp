#include "Game.h"

#include <algorithm>
#include <map>

Game::Game(World::Settings settings)
    : settings_(std::move(settings)), world([&]() -> World& {
          // Watch from the first line on: building the world can report too.
          Log::setGameLines(true);
          Log::setConsole({});
          Log::listen("test", [this](Log::Level level, const std::string& line) {
              lines.push_back(line);
              if (level == Log::Level::Fault) faults_.push_back(line);
          });
          return own_.emplace(settings_);
      }()) {}

Game::~Game() { Log::listen("test", {}); }

void Game::TearDown() {
    own_.reset();
    checkFaults();
}

void Game::restart() {
    own_.reset();
    Log::setGameLines(true);
    own_.emplace(settings_);
}

void Game::restartKilled() {
    namespace files = std::filesystem;
    const files::path store = settings_.preferences, kept = store.string() + "-kept";
    const auto copyAll = [](const files::path& from, const files::path& to) {
        for (const char* part : {"", "-wal"}) // what is written last stands in a file of its own
            if (files::exists(from.string() + part))
                files::copy_file(from.string() + part, to.string() + part, files::copy_options::overwrite_existing);
    };
    copyAll(store, kept);
    own_.reset(); // which writes, as no killed process does
    copyAll(kept, store);
    restart();
}

void Game::frames(int count, double seconds) {
    for (int i = 0; i < count; ++i) {
        if (before) before();
        world.step(seconds);
    }
}

void Game::run(double seconds) { frames(static_cast<int>(seconds / frameTime + 0.5)); }

bool Game::until(double seconds, const std::function<bool()>& isSo) {
    for (double time = 0; time < seconds; time += frameTime) {
        if (isSo()) return true;
        frames(1);
    }
    return isSo();
}

double Game::waitFor(const std::function<bool()>& isSo, double atMost) {
    const double start = world.clock.realTime();
    EXPECT_TRUE(until(atMost, isSo));
    return world.clock.realTime() - start;
}

bool Game::wrote(std::string_view text) const {
    return std::ranges::any_of(lines, [&](const std::string& line) { return line.find(text) != std::string::npos; });
}

void Game::checkFaults() {
    for (const std::string& text : expected_) {
        const auto found =
            std::ranges::find_if(faults_, [&](const std::string& one) { return one.find(text) != std::string::npos; });
        if (found == faults_.end())
            ADD_FAILURE() << "no such fault was reported: " << text;
        else
            faults_.erase(found);
    }
    std::map<std::string, int> times; // what goes wrong in every frame is told once
    for (const std::string& one : faults_) ++times[one];
    for (const auto& [one, count] : times) ADD_FAILURE() << "fault reported " << count << " times: " << one;
}
