#pragma once
#include "engine/SceneObject.h"

/// The first thing after the interface root: has the tables loaded, and carries the developers' switches.
class InitSet : public Component {
public:
    static Ref<InitSet> instance;

    bool isClearAll = false;        ///< wipe the stored preferences before anything reads them
    bool isPassAllChapter = false;  ///< unlock every chapter
    bool isPassSelectLevel = false; ///< unlock up to `unlockLevel`
    bool isAllStar = false;         ///< with three stars each
    int unlockLevel = 0;
    bool hideEnemyLog = true;
    bool isCUChannel = false; ///< a developer's computer has the build of China Unicom
    bool isTestCode = false;  ///< developer codes are wanted; see `AcceptsTestCodes`

    /// Developer codes count on a development host and on the test channel alone, known for certain.
    bool AcceptsTestCodes() const;

    void onCreate() override;

    FIELDS(InitSet, isClearAll, isPassAllChapter, isPassSelectLevel, isAllStar, unlockLevel, hideEnemyLog, isCUChannel,
           isTestCode)
};
