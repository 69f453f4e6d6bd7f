#pragma once
#include "engine/SceneObject.h"

/// Remembers which steps of the first minutes a player has reached, for builds that want to know. It sends nothing.
class LStepLoggerManager : public Component {
public:
    static LStepLoggerManager& Instance();

    int version = 0;             ///< another one begins all steps anew
    std::string appId = "-1";    ///< both as the channel's packing tool
    std::string channelId = "0"; ///< has written them into the package

    void ReadConfig();

    void SendStep(int step) const; ///< only says so in the log
    void SaveStepSaved(int step) const;
    bool IsStepSend(int step) const;

    void onCreate() override { object().keepAcrossScenes(); }

    FIELDS(LStepLoggerManager, version)

private:
    std::string KeyOf(int step) const;
};
