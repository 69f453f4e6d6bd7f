#pragma once
#include "enemies/EnemyClass.h"
#include "engine/sound/SoundClip.h"

class Enemy;
struct LevelInfor;

/// A room of a stage in which the hero fights waves of enemies. It closes its doors behind him, sends the enemies one
/// by one, a boss with an alarm before him, and opens the doors when nobody is left. The hero starts it by passing its
/// place, or by touching its trigger volume; it runs once in a stage.
class EnemyCreat : public Component {
public:
    /// The wait that lasts until the field is clear. Each wait of the room ends early then, except the first one.
    static constexpr float MAX_WAIT_TIME = 1000000;

    enum class DoorEnum : int {
        Move = 0,  ///< slides up to close
        Light = 1, ///< shows to close, and breaks to open
    };

    struct BossClass {
        Ref<SceneObject> Obj;

        Ref<SceneObject> CreatPos;
        bool isCreatWithPlayerPos = false; ///< beside the hero's view instead of at `CreatPos`:
        bool IsLeft = false;
        float CreatPositionOfView = 1; ///< so many widths of the view away

        int enemyLevel = 0, enemyBuffLevel = 0;
        EnemyComeAnimation enemyCome = EnemyComeAnimation::ComeAnimation;
        bool isKeyEnemy = false;
        int PartternNum = 2;        ///< patterns that he fights in
        bool isSpecialBoss = false; ///< `MoJiaEn` comes back in a second form

        // Of the wave's first boss only.
        float firstWaveDelay = 5; ///< seconds from the alarm to the first minion
        float waveDelay = 10;     ///< seconds between a beaten round of minions and the next

        FIELDS(BossClass, Obj, CreatPos, isCreatWithPlayerPos, IsLeft, CreatPositionOfView, enemyLevel, enemyBuffLevel,
               enemyCome, isKeyEnemy, PartternNum, isSpecialBoss, firstWaveDelay, waveDelay)
    };

    struct Wave {
        float creatDelayTm = MAX_WAIT_TIME; ///< seconds from the end of the last wave; the first wave must set it
        EnemyLine Enemys;
        std::vector<BossClass> BossEnemys; ///< with these, `Enemys` are minions and come again while a boss lives

        FIELDS(Wave, creatDelayTm, Enemys, BossEnemys)
    };

    std::vector<Ref<SceneObject>> DoorTFs; ///< the first is the left door, the second the right one
    DoorEnum _doorEnum = DoorEnum::Light;
    float DoorMoveLocalY = 0, DoorMoveTime = 0.5F;
    Ref<SceneObject> PoSui; ///< a door of light breaks
    Asset<SoundClip> PoSuiAC;

    Ref<SceneObject> comeEffect; ///< where an enemy appears within the picture

    bool isFlyShoot = false;     ///< on a vehicle stage: no doors
    float FirstEnemyCreatTm = 0; ///< seconds from the start of the room to that of its first wave
    std::vector<Wave> EnemyWaves;

    bool isHaveSceneEnemy = false; ///< enemies that stood here already are out, and count as a wave when it ends
    bool isSpawnOver = false;      ///< nobody else comes
    bool isModeOver = false;       ///< the doors are open again

    /// Reports waves that can't work as they are written; for authors.
    void CheckEnemySet() const;

    void onEnable() override;
    void onFrame() override;
    void onTriggerEnter(SceneObject& visitor) override;

    FIELDS(EnemyCreat, DoorTFs, _doorEnum, DoorMoveLocalY, DoorMoveTime, PoSui, PoSuiAC, comeEffect, isFlyShoot,
           FirstEnemyCreatTm, EnemyWaves)

private:
    void StartSpawnEnemy();
    void CloseDoors();
    static void HoldBetween(const std::vector<Ref<SceneObject>>& doors);
    void SetAttackUnLock(); ///< opens the room

    void createEnemyWithWaves(); ///< one frame of waiting
    void CreatEnemy();           ///< the next enemy, or whatever else comes next
    void SpawnNext(const Wave& wave);
    void EndWave();
    Sequence StartSetBoss(std::vector<BossClass> bosses);
    void SpawnBoss(const BossClass& record);
    Ref<Enemy> BossToShow() const;
    void ShowBossHp();

    Vec3 GetSpawnPoint(const EnemyClass& record) const;
    Vec3 GetPointWithScreen(const EnemyClass& record, Vec3 center) const;
    Vec3 GetBossPoint(const BossClass& record) const;
    static Vec3 getPosition(Vec3 point); ///< on the ground there
    static Vec3 GetFlyShootPos(Vec3 point);

    bool isStarted = false;
    bool isModeStart = false; ///< the waves have begun
    bool isFirstWave = true;  ///< nobody has come yet
    int CurWaveI = 0, CurBiontCreatI = 0;
    float WaitTime = 0; ///< until the next step

    bool isCreatingBoss = false; ///< the alarm before the bosses has been given
    bool isCreatBoss = false;    ///< the bosses are out
    int bossEnemyCreatLoopI = 0; ///< wave of the bosses
    bool isSetDelay = true;      ///< the wait between two rounds of minions has begun
    float waveDelayTmWhenBossStay = 0;
    Ref<Enemy> boss;               ///< the one whose life the display shows
    bool isBossDeadBefore = false; ///< that boss is dead
};
