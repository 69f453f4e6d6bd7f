#pragma once
#include "engine/SceneObject.h"
#include "foundation/SharedRecords.h"
#include "progress/EnergyStone.h"
#include "progress/ItemIdEnum.h"
#include "progress/LGameEvent.h"
#include "progress/ProgressRecords.h"
#include "progress/SceneRecords.h"
#include "progress/Stored.h"
#include "progress/VideoWatchPos.h"

#include <functional>
#include <map>
#include <string>
#include <unordered_map>
#include <variant>
#include <vector>

class PanelShowTips;
class Pool;
struct Equip_Data;
struct HallowData;
struct Hero_Data;
struct Pet_Data;
struct SkillLevelUp_Data;
struct TeachStep;
struct TipInfo;

enum class LanguageEnum : int { English = 0, Chinese = 1, Japanese = 2, Korean = 3, Spanish = 4, Arabic = 5 };

/// The player's progress, and what is chosen at the moment. It stays for the whole run; all screens read and change its
/// fields and then call `SetSaveData`. It also holds tables and templates that many parts of the game share.
class DataManager : public Component {
public:
    static Ref<DataManager> Instance;

    static constexpr int Planets = 8;                              ///< the chapters of the journey,
    static constexpr int StagesOfPlanet = 5;                       ///< each with so many stages,
    static constexpr int ChapterMaxNum = Planets * StagesOfPlanet; ///< in normal and in hard mode
    static constexpr int StarHardLevel = 100;       ///< where the rewards of the hard stages begin in their table,
    static constexpr int IndexBossLevelData = 1000; ///< those of the boss mode
    static constexpr int IndexGoldLevelData = 2000; ///< and of the gold mode
    static constexpr int Max_Slot = 6;              ///< sockets of a weapon
    static constexpr int BossTries = 3;             ///< a day in the boss mode,
    static constexpr int GoldTries = 2;             ///< and in the gold mode

    // ---- stored progress
    std::array<SavePlayer, 5> _savePlayers;                            ///< by hero
    std::array<PetProperty, 4> _savePets;                              ///< by pet
    std::array<HallowProperty, 5> _saveHallows;                        ///< by relic
    std::array<int, ChapterMaxNum> chapterStars{}, chapterHardStars{}; ///< best stars by stage
    std::array<bool, Planets> receiveBox{}, receiveHardBox{};          ///< star chests taken, by chapter
    int savePassChapterI = -1, savePassHardChapterI = -1;              ///< the last passed stage; -1: none
    bool HasPassedNothing() const { return savePassChapterI < 0; }
    std::array<int, 2> curPlayerArray{0, -1}; ///< the leader and the partner; -1: nobody
    int controlKind = 0;                      ///< 0 not chosen yet, 1 the pad, 2 the cross

    // What the player has seen or learned.
    bool isPassStartCG = false;
    bool isNoDead = true; ///< never died yet
    bool isBeBite = false, isBeSwallow = false, isSetFatal = false, isOrganTip = false, isNoHpChangePet = false;
    bool isOpenChapter4 = false;
    bool isTryUseKuituen = false; ///< pet 2 has been tried out
    bool isTeachLevelUp = false;
    std::array<bool, 6> isPlaySkill2{}; ///< by hero

    /// Writes the whole record; it is on disk when the frame ends.
    void SetSaveData();

    // ---- values that are stored at once
    Stored<LocalTime> lastTime{"lastTime", EarliestDate};  ///< when the day's tries were last given out
    Stored<int> BossChangeNum{"bossChangeNum", BossTries}; ///< tries left today in the boss mode
    Stored<int> GoldChangeNum{"GoldChangeNum", GoldTries}; ///< and in the gold mode
    Stored<int> TryPetId{"TryPetId", -1};                  ///< on trial; -1: none
    Stored<int> TryPlayerId{"TryPlayerId", -1};
    Stored<int> isGoldFirstStar{"isGoldFirstStar", 0}; ///< 1: the gold mode has been explained
    Stored<int> isBossFirstStar{"isBossFirstStar", 0};
    Stored<int> isBossFirstHurt{"isBossFirstHurt", 0}; ///< the lesson in rolling: 1 is due, 2 is done
    Stored<std::string> RecordMax{"RecordMax", ""};    ///< the raise to the maximum that was last asked for

    // ---- chosen at the moment
    int curPlayerI = 0;        ///< the hero in view or in play
    int curPetI = -1;          ///< -1: none
    int selectPlanetI = 0;     ///< the chapter
    int selectChapterI = -1;   ///< the stage: planet * `StagesOfPlanet` + number; -1: none
    int selectChapterMode = 0; ///< a `ChapterMode`
    int curSelectIndex = 0;    ///< the place in the team that a pick list fills
    int curSelectPlane = 0;
    int SelectBossChapter = 0;
    int GoldChapterLevel = 0;
    int lastSelectRole = 0, lastSelectPet = 0; ///< last shown by the selection pages

    // ---- the running or last stage
    bool isGameRoleTry = false; ///< with a hero on trial
    bool hadPassChapter = false;
    int curReviveNum = 0;
    float gameStartTm = 0;
    float passGameUseTime = 0; ///< seconds
    int coinsGetInGame = 0;
    float damageCount = 0; ///< done to the gold monster
    int maxCombo = 0;      ///< best of this run of the game
    bool isFirstHurt = true, isFirstQte = true, isFirstPetSkill = true, isFirstChangePet = true; ///< lessons due
    bool isCanSetPetTip = false;

    bool loginChannelSuccess = false;
    bool isShowOnLine = false;
    std::array<int, 5> fighterPower{}; ///< by hero, as `GetPower` last left it

    // ---- shared pieces of the interface
    Ref<PanelShowTips> panelShowTips;
    Ref<SceneObject> circlePanel;
    Ref<Pool> UIPool;

    // ---- tables and templates of the content file
    std::vector<StarProperty> listAllStarPropty, listPetAllStarPropty; ///< of each hero and pet, in order of the stars
    std::vector<DropLibriay> listBossDrop;
    std::vector<std::string> ChapterName;
    int goldRewardMinNum = 0, goldRewardAddNum = 0; ///< gold for a run of the gold mode, and how much damage can add
    float goldDamageMax = 1;                        ///< the damage that earns all of it
    Ref<SceneObject> xueHun, CoinObj, BoxObj;       ///< what enemies drop: an orb of life, a coin, a treasure box
    Ref<SceneObject> BiontHpObj, timeReduceObj;
    Ref<SceneObject> damagePrefab, critPrefab;   ///< numbers over enemies,
    Ref<SceneObject> getHurtPrefab, HpAddPrefab; ///< and over the hero
    Ref<SceneObject> TipsPrefab;
    Ref<SceneObject> teachFinger;
    Color hurtColor, normalColor; ///< tints of the enemies' bodies
    std::vector<RoleSkillSprite> playerSkillSprite, petSkillSprite;
    std::vector<std::string> playerSkillDes; ///< of the skills 1 and 2 of each hero
    std::vector<std::string> petSkillDes;

    // ---- unlocking
    /// Opens everything up to a stage, as if the lessons before it had been learned. Only the developers' switches may
    /// take a passed stage back. Doesn't save.
    void AllUnLock(int appointChapter, bool mayTakeBack = false);
    /// The reduced build shows the pet in the hero's place, as strong as he is.
    void PlayPetAsHero();

    // ---- granting
    /// The one way to grant an item: what the wallet counts goes there, anything else into the record.
    void AddGameItem(int itemId, int cnt);
    /// Grants a hero, pet, weapon, relic, pack or stamina, and saves. For a hero's card the count is its stars.
    void ChangeItemCount(int itemId, int count);
    static bool IsWalletItem(int itemId);
    /// The fragments for the card of an owned hero.
    static int CheckRolePiece(int stage);
    static int GetPetIdWithItemId(int itemId);
    /// Raises the first weapon of a hero to a stage, with the energy stones in it.
    void SetWeaponStage(int hero, int stage);

    // ---- energy stones
    std::vector<int> playerStone;                    ///< item ids of which there are stones
    std::map<int, std::vector<int>> stoneIndexDic;   ///< the numbers of the stones of each item id
    std::vector<EnergyStone> unusedStone, usedStone; ///< outside and inside of weapons

    /// Registers new stones of one kind.
    void AddStoneIndex(int itemId, int count = 1);
    void RemoveStoneIndex(int itemId, int index);
    /// Spends a stone: false when the wallet holds none.
    bool UseStone(int cardId, int index);
    /// Takes so many stones of a kind out of the lists, those in weapons last.
    void LoseStones(int itemId, int count);
    /// Sorts the stones by quality, level and id. The loose ones come first; those in weapons only on request.
    std::vector<EnergyStone> GetAllStone(bool isGetUnEnquip);
    /// The stones of a weapon, by socket.
    std::map<int, EnergyStone> GetWeaponStone(int weaponItemId) const;
    /// Stores the stones of a weapon and soon shows what that did to the hero's power.
    void SetWeaponStone(int weaponItemId, const std::map<int, EnergyStone>& sockets);
    /// The first free socket of a weapon; -1: none.
    int GetSlotPos(int weaponItemId) const;
    int GetCountStone(int stoneId) const;
    int GetCountStoneByLevel(int stoneId, int level) const;
    std::optional<EnergyStone> GetEquipedStoneByStoneId(int weaponItemId, int stoneId, int index) const;

    // ---- language and gifts
    void SetGameLanguage(LanguageEnum lan);
    LanguageEnum GetCurrentLanguage() const { return CurrentLanguage; }
    /// What the player has chosen; until then that of the game's texts.
    static LanguageEnum GetChosenLanguage();
    /// Takes the stored language, or the device's.
    void initLanguage();
    static std::string GetSystemLanguage(); ///< as in "zh_CN"

    std::unordered_map<int, std::vector<itemGet>> giftDataConfig; ///< what is in each gift pack

    // ---- questions about the progress
    std::vector<StarProperty> GetCurRoleStarProptyList() const { return GetCurRoleStarProptyList(curPlayerI); }
    std::vector<StarProperty> GetCurRoleStarProptyList(int playerId) const;
    std::vector<StarProperty> GetCurPetStarProptyList(int petId) const;
    /// What the first stars of a list add to a value together; in percent for heroes.
    static float GetStarAdd(const std::vector<StarProperty>& stars, int count, ProptyType type);
    /// The shares by which the player's relics raise a hero's values, all relics together.
    HallowData GetHallowAdd() const;
    const Hero_Data& HeroRow(int hero) const;    ///< of his level
    const Equip_Data& WeaponRow(int hero) const; ///< of the weapon he uses
    const Equip_Data& WeaponRow(int hero, int weapon) const;
    const SkillLevelUp_Data& SkillRow(int hero, int skill) const;
    const DropLibriay* GetDropLibriayById(int DropId) const; ///< null when there is none
    bool isHavePet() const;
    bool isBuyAllPet() const; ///< the pets 0, 1 and 2
    // What the player could raise by a level now, with what he holds.
    bool isWeaponCanUpGrade() const;
    bool IsSkillCanUpGrade(int hero) const;
    bool IsPetCanUpGrade() const;
    /// No pet has a condition to meet.
    const PetConditionUnlock* GetPetConditionUnlock(int) const { return nullptr; }

    /// What the next star of the current hero, pet or weapon costs, by its table row.
    int GetRoleCostUpNumStart(const Hero_Data& data) const;
    int GetPetCostUpNumStart(const Pet_Data& data) const;
    int GetWeaponCostUpNumStart(const Equip_Data& data) const;

    static int GetPlayerItemId(int hero);
    static int GetSuiPianItemIdByRoleID(int hero); ///< his fragments
    static int GetPetItemId(int pet);
    static int GetFragmentId(int pet);
    static int GetHolyItemId(int holyI);
    static int GetWeaponEngryStoneId(int itemId);   ///< an energy stone's row in its table
    static int GetWeaponEngryStoneItemId(int kind); ///< the material of a kind of stone
    static int GetUseItemId(int itemType);
    static int GetSkillDamageId(int playerId, int index) { return 1000 + playerId * 7 + index; }
    static int GetPetSkillDamageId(int petId, int index) { return 10000 + petId * 3 + index; }
    /// The item of a weapon; that of a hero's first weapon goes with its stage.
    int GetWeaponItemId(int playerId, int weaponI) const;

    /// Puts the two strongest owned heroes into the team.
    void GetTeamRoles();
    /// Shows rewards that have been granted.
    void AwardGetShow(const std::vector<itemGet>& rewards);
    /// Reckons the fighting power of every hero.
    void GetPower();

    // ---- adverts and reward videos
    int loginVideoCntConfig = 1; ///< how many videos of a kind pay in one day
    int haoLiEveryDayVideoCntConfig = 20, coinVideoCntConfig = 20, diamondVideoCntConfig = 20;
    int JieJinVideoCntConfig = 20, KejiShiVideoCntConfig = 20, XinzhiChenVideoCntConfig = 20;
    int reviveVideoCntConfig = 20, doubleVideoCntConfig = 20;
    int loginVideoShowTimes = 0; ///< how often the login video was offered in this run
    bool isTestAd = false;       ///< every video counts as there and as watched,
    float testAdTime = 5;        ///< after so many real seconds
    bool isTestDianxing = false;
    bool isLookSuccess = false; ///< the last video was watched

    // Today's counts; reading one begins a new day when it is due.
    using DayCount = Stored<int, std::string>;
    DayCount curLoginVideoShowCnt{"curLoginVideoShowCnt", 0, BeginDay};
    DayCount curHaoLiEveryDayShowCnt{"curHaoLiEveryDayShowCnt", 0, BeginDay};
    DayCount curCoinVideoShowCnt{"curCoinVideoShowCnt", 0, BeginDay};
    DayCount curDiamondVideoShowCnt{"curDiamondVideoShowCnt", 0, BeginDay};
    DayCount curJieJinVideoShowCnt{"curJieJinVideoShowCnt", 0, BeginDay};
    DayCount curKejiShiVideoShowCnt{"curKejiShiVideoShowCnt", 0, BeginDay};
    DayCount curXinZhiChenVideoShowCnt{"curXinZhiChenVideoShowCnt", 0, BeginDay};
    DayCount curReviveVideoCnt{"curReviveVideoCnt", 0, BeginDay};
    DayCount curDoubleVideoShowCnt{"curDoubleVideoShowCnt", 0, BeginDay};
    DayCount isHaveBuy{"isHaveBuy", 0, BeginDay};                ///< 1: the day's random fragments were bought,
    DayCount isHaveSuiji{"isHaveSuiji", 0, BeginDay};            ///< 1: and drawn before that
    Stored<int, std::string> SuiPian{"SuiPian", Role01_SuiPian}; ///< the drawn ones
    Stored<LocalTime> lastDayShowAd{"lastDayShowAd", EarliestDate};
    Stored<LocalTime> VipGetDiamondTime{"VipGetDiamondTime", EarliestDate};

    /// Clears the day's counts when a new day has come.
    void CheckTime();
    /// Plays a reward video; the result is told to one of the two calls.
    void OnVideoGiftPackgeClick(VideoWatchPos pos, std::function<void(VideoWatchPos)> success,
                                std::function<void()> failure = {});
    /// Plays a reward video that brings its usual reward,
    /// as often as the day allows.
    void WatchDailyVideo(VideoWatchPos pos);
    void WatchVideoGetAward(VideoWatchPos pos); ///< pays the usual reward of a watched video
    bool HasAd(VideoWatchPos site) const;
    void OpenScreenAdvertisement(int pos);
    bool CheckChanelIsDianXing() const;

    // ---- lessons
    void SetStartTeach(const TeachStep& teachStep);
    void SetEndTeach();
    void ShowFinger(const TipInfo& tipInfo);
    void HideFinger();

    void onCreate() override;
    void onStart() override { LoadGiftConfig(); }
    void onPause(bool paused) override;

    FIELDS(DataManager, listAllStarPropty, listPetAllStarPropty, listBossDrop, ChapterName, goldRewardMinNum,
           goldRewardAddNum, goldDamageMax, xueHun, CoinObj, BoxObj, BiontHpObj, timeReduceObj, damagePrefab,
           critPrefab, getHurtPrefab, HpAddPrefab, TipsPrefab, teachFinger, hurtColor, normalColor, playerSkillSprite,
           petSkillSprite, playerSkillDes, petSkillDes, loginVideoCntConfig, haoLiEveryDayVideoCntConfig,
           coinVideoCntConfig, diamondVideoCntConfig, JieJinVideoCntConfig, KejiShiVideoCntConfig,
           XinzhiChenVideoCntConfig, reviveVideoCntConfig, doubleVideoCntConfig, isTestAd, testAdTime, isTestDianxing)

private:
    /// One stored value of the record.
    struct StoredField {
        std::string key;
        std::variant<int*, bool*> value;
    };
    void ListStoredFields();
    void Grant(int itemId, int count);
    void GrantHeroCard(int hero, int stars);
    void SetLoadData();
    void LoadStones();
    void SaveStoneIndexDic() const;
    void SaveUnusedStone();
    void SaveWeaponStone(int weaponItemId, const std::map<int, EnergyStone>& sockets);
    void TakeOutOfWeapon(const EnergyStone& stone);
    void LoadGiftConfig();
    static void BeginDay() { Instance->CheckTime(); }
    void SetQuietForVideo(bool quiet);
    void PlayStandIn(std::function<void()> end);

    std::vector<StoredField> storedFields;
    LanguageEnum CurrentLanguage = LanguageEnum::English;
    std::unordered_map<std::string, std::string> Language; ///< the texts of the language
    Ref<SceneObject> fingerClone;
    bool isQuietForVideo = false; ///< the sound is to come back
};
