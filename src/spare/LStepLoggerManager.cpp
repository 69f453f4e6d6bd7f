#include "spare/LStepLoggerManager.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "engine/content/Preferences.h"
#include "engine/content/Resources.h"
#include "foundation/Singleton.h"

#include <algorithm>
#include <fstream>

static const Registered<LStepLoggerManager> registeredLStepLoggerManager;

namespace {

struct ConfigFile {
    const char *path, *appKey, *channelKey;
};
/// The first one that is there counts.
constexpr std::array ConfigFiles{ConfigFile{"cha.chg", "gameId", "channelId"},
                                 ConfigFile{"qmsdk_res/config.txt", "qm_appid", "qm_channelid"}};

} // namespace

LStepLoggerManager& LStepLoggerManager::Instance() {
    static Ref<LStepLoggerManager> known;
    return findOrCreate(known, "LStepLoggerManager");
}

void LStepLoggerManager::ReadConfig() {
    for (const ConfigFile& config : ConfigFiles) {
        std::ifstream file(world().resources->root() / config.path);
        if (!file) continue;
        for (std::string line; std::getline(file, line);) {
            std::erase_if(line, [](char one) { return one == '\\' || one == '\r'; });
            const std::size_t sign = line.find('=');
            if (sign == std::string::npos) continue;
            const std::string value = line.substr(sign + 1, line.find('=', sign + 1) - sign - 1);
            if (line.starts_with(config.appKey)) appId = value;
            if (line.starts_with(config.channelKey)) channelId = value;
        }
        return;
    }
}

std::string LStepLoggerManager::KeyOf(int step) const { return fmt::format("Step_Logger_{}{}", step, version); }

void LStepLoggerManager::SendStep(int) const {
    Log::error("StepLoggerManager的调用游戏可以取消发送 2017年7月18日10:33:25");
}

void LStepLoggerManager::SaveStepSaved(int step) const { world().preferences->set(KeyOf(step), 1); }
bool LStepLoggerManager::IsStepSend(int step) const { return world().preferences->getInt(KeyOf(step)) == 1; }
