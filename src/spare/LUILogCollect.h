#pragma once
#include "engine/Log.h"
#include "engine/SceneObject.h"

#include <filesystem>

/// Placed in a scene, it collects what goes wrong: crash-like errors go to the maker's service, once that takes them,
/// and developers find all errors in a file.
class LUILogCollect : public Component {
public:
    static Ref<LUILogCollect> Instance;

    bool NeedSendToServer = true;
    std::vector<std::string> listeners{"stackoverflowexception", "outofmemoryexception",
                                       "platformnotsupportedexception",
                                       "androidjavaexception"}; ///< what counts as crash-like, in lower case

    void ParseLog(Log::Level level, const std::string& line) const;

    /// Adds a line with its date. The file of an earlier installation is set aside first.
    static void WriteToFile(const std::string& line);
    static std::filesystem::path Folder();

    void onCreate() override;
    void onDestroy() override;

    FIELDS(LUILogCollect, NeedSendToServer, listeners)

private:
    bool isParsing = false;
};
