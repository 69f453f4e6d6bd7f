#include "combat/Player.h"
#include "combat/RoleSpawn.h"
#include "enemies/Enemy.h"
#include "foundation/ConstData.h"
#include "progress/DataManager.h"
#include "stage/LevelManger.h"

/// The hit box of an enemy's charge: it hits its target once. Whoever gets out of its way has dodged it.
class ChongFeng : public RoleSpawn {
public:
    void onTriggerEnter(SceneObject& other) override {
        if (isAttackOnce || !IsHero(other)) return;
        isAttackOnce = true;
        target->ReceiveAttack(attackParam, specialAttack);
        Settle(false);
        object().hide();
    }

    void onDisable() override {
        if (!isAttackOnce) Settle(true);
    }

protected:
    void SubInit() override {
        attackParam = AttackParam(*spawnParent, damagePoint);
        isAttackOnce = false;
        if (const Ref<Player> hero = Hero()) hero->SetDodge(false, *enemy(), 0);
    }

private:
    Ref<Player> Hero() const { return target ? target->object().get<Player>() : Ref<Player>(); }

    /// In some stages he rides his pet.
    static bool IsHero(const SceneObject& other) {
        if (other.layer() == ConstData::PlayerLayer) return true;
        const int stage = std::max(DataManager::Instance->selectChapterI, 0);
        return other.layer() == ConstData::PetLayer && LevelManger::Instance->levelInfors.at(stage).bePlayerOnPet;
    }

    void Settle(bool isDodged) {
        if (const Ref<Player> hero = Hero()) hero->SetDodgeSuccess(isDodged, *enemy());
    }

    AttackParam attackParam; ///< as strong as it was at the start
    bool isAttackOnce = true;
};

static const Registered<ChongFeng> registeredChongFeng;
