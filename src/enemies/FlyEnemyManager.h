#pragma once
#include "enemies/GroupManager.h"

#include <vector>

class FlyEnemy;

/// How a ring of flyers moves. Speeds are in units or degrees a second.
struct ManagerData {
    float attackCD = 10; ///< seconds of circling before an attack
    float formationMaxR = 5;
    float formationMaxH = 1, formationMinH = 0.5F; ///< above the hero: circling, and in an attack
    float rSpeedAround = 40, rSpeedMax = 60, rSpeedMin = 5;
    float speedReduce = 0.5F; ///< how fast it slows down before an attack
    float moveSpeed = 5;
    float formationMoveTm = 1;    ///< seconds in which the ring draws together or widens
    float formationMoveSpeed = 3; ///< how fast the ring draws together or widens

    FIELDS(ManagerData, attackCD, formationMaxR, formationMaxH, formationMinH, rSpeedAround, rSpeedMax, rSpeedMin,
           speedReduce, moveSpeed, formationMoveTm, formationMoveSpeed)
};

/// Leads three or four flyers in a ring above the hero. Now and then the ring draws together, comes down and slows
/// until a member crosses the hero's lane; those in the lane strike, and the ring widens and climbs again. Two alone
/// are no ring: they fight on foot.
class FlyEnemyManager : public GroupManager<FlyEnemyManager> {
public:
    enum class StateType : int {
        None = 0,
        AroundRotate = 1, ///< circles above the hero
        MoveToCenter = 2,
        MoveAway = 3,
        MoveDown = 4,
        MoveUp = 5,
        AttackPre = 6, ///< turns ever slower
        Attack = 7,
        CheckInPlace = 9,     ///< waits for those on their way
        ChangeFormation = 10, ///< closes the gap of one that is lost
        MoveToFlyEnemy = 11,  ///< comes to meet one that can't reach its place
    };
    static constexpr std::size_t Least = 3, Most = 4;

    std::vector<Ref<FlyEnemy>> flyEnemys;
    ManagerData managerData;   ///< of the first that joined
    bool isPlayerDead = false; ///< or bitten: the ring stands still
    Ref<SceneObject> rotateTF; ///< carries the members and turns

    void SetInit(const ManagerData& data);
    bool Register(FlyEnemy& flyEnemy); ///< false: the ring is full
    void UnRegister(FlyEnemy& flyEnemy);
    void ReFormation(FlyEnemy& flyEnemy); ///< it has reached its place
    void SetAttack();                     ///< one crosses the hero's lane

    void onCreate() override;
    void onFrame() override;

private:
    void SetStateType(StateType stateType);
    void Step();
    void AroundRotate();
    void SetMoveAway();
    void WaitForPlaces(double atMost);
    void CheckInPlace();
    void MoveToFlyEnemy();
    Ref<FlyEnemy> GetTargetEnemy() const;

    void Turn();
    void MoveToZ(float z);
    bool MoveToHeight(float aboveHero); ///< whether it is there
    Vec3 GetMyTFPosition() const;       ///< above the hero, but not in a door
    void GetBornPos(float radius);      ///< the members' places
    void GetChangeBornPos();
    void SetBornPos();
    void OverFormation();
    void ChangeFormation();
    void SetEnemyMove(bool isMove, float speed);
    void SetCheckAttack(bool isCheck);
    bool AreAllInPlace() const;
    bool GetIsChangeOk() const;
    Vec3 PlaceOf(std::size_t index) const { return rotateTF->toWorld(localPos[index]); }

    StateType curStateType = StateType::None;
    std::vector<Vec3> localPos; ///< the members' places in the ring
    float curRSpeed = 0;
    float moveToAttackTm = 0; ///< seconds left of drawing together or widening
    double attackTm = 0, bornTm = 0, checkChangeOkTm = 0, checkInPlaceCD = 0, checkInPlaceTm = 0;
    bool isSet = false;
    bool isChangeFormation = false; ///< one of four is lost
    int deadIndex = -1;             ///< place of the lost one
    int centerIndex = -1;           ///< who keeps its place
    bool isToRotate = false;        ///< circles again when it has widened
    Ref<FlyEnemy> targetEnemy;      ///< whom it comes to meet
};
