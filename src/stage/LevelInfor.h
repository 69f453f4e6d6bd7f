#pragma once
/// The records of the stage tables: one entry describes a playable stage.
#include "enemies/EnemyType.h"
#include "engine/Field.h"
#include "engine/sound/SoundClip.h"

enum class ChapterType : int { NormalChapter = 0, BossChapter = 1, PetChapter = 2 };

/// How a running stage is played.
enum class GameMode : int {
    None = 0,
    FlyShoot = 1, ///< on the vehicle
    Attack = 2,
};

/// What a goal counts. A goal reads only the fields of its kind.
enum class ChapterGoalType : int {
    TimeLimit = 0,        ///< `limitTm`
    EnemyMutiple = 1,     ///< `enemyGoal`
    Revive = 2,           ///< `reviveCount`
    HpHave = 3,           ///< `hpSurplus`
    EnemyWaveMutiple = 4, ///< `waveMutiple`
    BossMutiple = 5,      ///< `enemyGoal`
    Combo = 6,            ///< `comboCount`
    NoDead = 7,
    Rechive = 8,      ///< the end of the road
    EnemyKillCnt = 9, ///< `enemyKillCnt`
    PetNoDead = 10,
    HaveUseFatalSkill = 11, ///< `fatalSkillUseCnt`
    DodgeAttackCnt = 12,    ///< `DodgeAttackCnt`
    HaveUsePetAttack = 13,
    UsePetToGoal = 14,
    Guard = 15, ///< the ship lives until `waveMutiple` waves are cleared
};

/// One kill quota.
struct EnemyGoal {
    EnemyType enmeyType = EnemyType::ChuShou;
    int enemyMount = 0;

    FIELDS(EnemyGoal, enmeyType, enemyMount)
};

struct LevelGoal {
    ChapterGoalType chapterGoalType = ChapterGoalType::TimeLimit;
    float limitTm = 0; ///< seconds; in gold mode the length of the stage
    std::vector<EnemyGoal> enemyGoal;
    int reviveCount = 0;
    float hpSurplus = 0; ///< share of the hero's full HP
    int waveMutiple = 0;
    int comboCount = 0;
    int enemyKillCnt = 0;
    int fatalSkillUseCnt = 0;
    int DodgeAttackCnt = 0;

    FIELDS(LevelGoal, chapterGoalType, limitTm, enemyGoal, reviveCount, hpSurplus, waveMutiple, comboCount,
           enemyKillCnt, fatalSkillUseCnt, DodgeAttackCnt)
};

/// What a goal asks, in words; nothing for the kinds that have none.
std::string GoalText(const LevelGoal& goal);

/// The near view at a stage's win.
struct CameraProperty {
    float distance = 0, height = 0, width = 0, speed = 0, timeScale = 0, waitTm = 0;

    FIELDS(CameraProperty, distance, height, width, speed, timeScale, waitTm)
};

struct LevelInfor {
    ChapterType chapterType = ChapterType::NormalChapter;
    std::vector<LevelGoal> levelGoals;
    int ChapterLevel = 0; ///< scene hazards grow with it
    int enemyLevel = 0, buffLevel = 0;
    int enemyHardLevel = 0, buffHardLevel = 0;
    std::string chapterName;    ///< the scene that holds the stage
    bool bePlayerOnPet = false; ///< played with the partner hero
    bool IsRacingMode = false;  ///< a vehicle stage
    bool isHaveCameraProperty = false;
    CameraProperty cameraProperty;
    Asset<SoundClip> level_bgfight; ///< none: the usual battle music
    std::vector<Asset<SoundClip>> level_bgfightBoss;
    bool isStrongPlayer = false; ///< the hero's stats are multiplied by `strongMultiple`
    float strongMultiple = 0;
    int RecommendPower = 0, RecommendHardPower = 0;

    FIELDS(LevelInfor, chapterType, levelGoals, ChapterLevel, enemyLevel, buffLevel, enemyHardLevel, buffHardLevel,
           chapterName, bePlayerOnPet, IsRacingMode, isHaveCameraProperty, cameraProperty, level_bgfight,
           level_bgfightBoss, isStrongPlayer, strongMultiple, RecommendPower, RecommendHardPower)
};

/// The hero that a trial inside a stage imposes.
struct AppointRoleProperty {
    int RoleID = 0, level = 0, weaponID = 0, roleStageI = 0, weaponLv = 0, weaponStageI = 0;
};
