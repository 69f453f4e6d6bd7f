#include "spare/LUILogCollect.h"

#include "engine/World.h"
#include "foundation/Texts.h"
#include "progress/LPlayerUtils.h"
#include "sdk/LCorvalin.h"
#include "sdk/LLogPage.h"
#include "sdk/LPathConfig.h"

#include <algorithm>
#include <fstream>

static const Registered<LUILogCollect> registeredLUILogCollect;

Ref<LUILogCollect> LUILogCollect::Instance;

static constexpr const char* SetAsideKey = "log_version_iiiii";
static constexpr std::array FaultWords{"Null", "Miss", "Exception"};

void LUILogCollect::onCreate() {
    Instance = this;
    Log::listen("LUILogCollect", [this](Log::Level level, const std::string& line) {
        if (std::exchange(isParsing, true)) return; // its own lines
        guarded(this, "ParseLog", [&] { ParseLog(level, line); });
        isParsing = false;
    });
}

void LUILogCollect::onDestroy() { Log::listen("LUILogCollect", {}); }

void LUILogCollect::ParseLog(Log::Level level, const std::string& line) const {
    const Ref<LCorvalin> sdk = LCorvalin::Instance();
    if (!sdk) return;
    const std::string text = toLower(line);
    const bool isCrash =
        std::ranges::any_of(listeners, [&](const std::string& one) { return text.find(one) != std::string::npos; });
    if (NeedSendToServer && LLogPageManager::isNewSDK && isCrash) sdk->recordErrorLog(line);
    // A warning can tell of a fault too.
    const bool namesFault =
        std::ranges::any_of(FaultWords, [&](const char* word) { return line.find(word) != std::string::npos; });
    const bool isFault = level >= Log::Level::Error || (level == Log::Level::Warning && namesFault);
    if (isFault && sdk->IsForDevelopers()) WriteToFile(line);
}

std::filesystem::path LUILogCollect::Folder() {
    const std::string base = JavaBridge::OnDevelopmentHost() ? LPathConfig::getDirPath(ConfigType::IMAGE)
                             : JavaBridge::OnDevice()        ? "mnt/sdcard/paxLog/"
                                                             : "";
    return std::filesystem::path(base) / std::to_string(LCorvalin::Instance()->appId);
}

void LUILogCollect::WriteToFile(const std::string& line) {
    if (line.empty()) return;
    const std::filesystem::path folder = Folder(), file = folder / "log.txt";
    std::error_code ignored; // a log that can't be written is no reason to stop
    std::filesystem::create_directories(folder, ignored);
    if (LPlayerUtils::GetInt(SetAsideKey, 0) == 0) {
        int n = 0;
        const auto backup = [&] { return folder / fmt::format("log_back_{}.txt", n); };
        while (std::filesystem::exists(backup(), ignored)) ++n;
        std::filesystem::rename(file, backup(), ignored);
        LPlayerUtils::Save(SetAsideKey, 1);
    }
    std::ofstream(file, std::ios::app) << line << "--------------" << toText(world().clock.now()) << "\n\n";
}
