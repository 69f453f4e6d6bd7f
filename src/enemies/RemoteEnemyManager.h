#pragma once
#include "enemies/EnemyStateType.h"
#include "enemies/GroupManager.h"

#include <vector>

class RemoteEnemy;

/// How ranged troops stand together.
struct RemoteData {
    float formationCD = 8; ///< seconds after a tower broke until the next one may form
    bool isStartTeam = false;

    FIELDS(RemoteData, formationCD, isStartTeam)
};

/// Stacks two or three ranged troops into a tower: the strongest stands at the bottom, walks and shoots; the others
/// ride on it. A start team comes down as a tower. Others form one on foot, if they are of those that do.
class RemoteEnemyManager : public GroupManager<RemoteEnemyManager> {
public:
    enum class StateType : int {
        None = 0,
        CheckInPlace = 1, ///< they take their places
        Move = 2,         ///< the tower walks
        Wait = 3,         ///< there is none, or a third may join
    };
    static constexpr std::size_t Most = 3;

    std::vector<Ref<RemoteEnemy>> remoteEnemys;
    Ref<RemoteEnemy> bottom;
    bool curIsTwoFormation = false; ///< it has one rider only

    void SetInit(const RemoteData& data);
    bool Register(RemoteEnemy& one); ///< false: there are three
    void UnRegister(RemoteEnemy& one);
    /// The tower breaks. All but the one with that index are thrown apart.
    void OverFormation(int exceptI);
    void OverToFormation(const RemoteEnemy& one); ///< one on its way has given up
    void SetAttack();                             ///< the riders shoot along
    void SetSkill();                              ///< the riders cast their own skill

    void onFrame() override;

private:
    void Start();
    void SendRiders(EnemyStateType state);
    void SetBornPos();
    void SortEnemy();
    void WaitUntil(double tm);
    void WaitForPlaces();
    void CheckStateType();
    bool CheckIsCanFormation() const;
    void FormationPre(std::size_t rider); ///< that member and the first one walk toward each other

    StateType curStateType = StateType::None;
    RemoteData remoteData; ///< of the first that joined
    bool isSet = false, isFirstSet = false;
    std::vector<Ref<RemoteEnemy>> formationingEnemys; ///< those whose places it waits for
    double bornTm = 0, formationTm = 0, checkInPlaceCD = 0;
};
