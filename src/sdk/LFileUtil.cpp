#include "sdk/LFileUtil.h"

#include "engine/World.h"
#include "sdk/LLog.h"

static const Registered<LFileUtil> registeredLFileUtil;

std::string LFileUtil::FileFor(const std::string& fileName) {
    const Ref<LFileUtil> files = world().objects.first<LFileUtil>();
    if (!files) return fileName;
    for (const LReplaceCfgItem& one : files->replaceList) {
        // The first usable entry wins, and its result isn't looked up again, so replacements don't
        // chain.
        if (!one.enable || one.oriFileName != fileName || one.replacedFileName.empty()) continue;
        LLog::d("replaceFile : " + fileName + " to " + one.replacedFileName);
        return one.replacedFileName;
    }
    return fileName;
}
