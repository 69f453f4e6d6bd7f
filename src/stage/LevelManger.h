#pragma once
#include "engine/SceneObject.h"
#include "stage/LevelInfor.h"

/// The stage controller: holds the stage tables. It stays for the whole run; `Instance` is there from its start on.
class LevelManger : public Component {
public:
    static constexpr int frameOrder = -1; ///< the stage's rules come before every fighter

    static Ref<LevelManger> Instance;

    std::vector<LevelInfor> levelInfors;      ///< normal and hard stages, by `DataManager::selectChapterI`
    std::vector<LevelInfor> levelStarsInfors; ///< the same stages' star goals
    std::vector<LevelInfor> levelBossInfors;  ///< boss mode, by `DataManager::SelectBossChapter`
    std::vector<LevelInfor> levelGoldInfors;  ///< gold mode, by `DataManager::GoldChapterLevel`

    std::vector<Ref<SceneObject>> doorTFs; ///< what closes the present fight area: left, right

    /// The highest owned pet; 0 without any.
    int SelectLastPet() const;

    void onStart() override;

    FIELDS(LevelManger, levelInfors, levelStarsInfors, levelBossInfors, levelGoldInfors)
};
