#include "Skirmish.h"

#include "combat/AttackParam.h"

#include <filesystem>

/// A record of a wave may bring any species in any way, and the fight asks any of them for the same things. What its
/// graph lacks for that it reports, and it would stand there for good.
TEST_F(Skirmish, EverySpeciesKnowsAllWaysToComeAndWhatCanBefallIt) {
    const std::filesystem::path root = world.resources->root() / "Prefab/Troops";
    std::vector<std::string> kinds;
    for (const auto& file : std::filesystem::directory_iterator(root)) kinds.push_back(file.path().stem());
    std::ranges::sort(kinds);

    const std::pair<const char*, void (*)(Enemy&)> trials[] = {
        {"haste", [](Enemy& one) { one.SetIgnoreCd(true); }},
        {"ice", [](Enemy& one) { one.RoleBase::ReceiveAttack({.attackbuff = AttackBuff::AttackIce}); }},
        {"a thaw", [](Enemy& one) { one.RemoveBuff(AttackBuff::AttackIce); }},
        {"a stun", [](Enemy& one) { one.RoleBase::ReceiveAttack({.attackbuff = AttackBuff::Dizziness}); }},
        {"a throw",
         [](Enemy& one) {
             one.RoleBase::ReceiveAttack({.force = {0, 4, 4}, .hurtType = HurtType::FlyHurt});
         }},
        {"a pull",
         [](Enemy& one) {
             if (one.GetIsCanBeAdsorption()) one.SetAdsorption(true, hero().object());
         }},
        {"its end", [](Enemy& one) { one.SetAdsorption(false, nullptr); }},
        {"fear", [](Enemy& one) { one.SetIgnoreCd(false), one.SetEnemyFear(); }},
        {"a bite", [](Enemy& one) { one.SetAwayWhenBite(true); }},
        {"its end", [](Enemy& one) { one.SetAwayWhenBite(false); }},
        {"a taunt", [](Enemy& one) { one.isFear = one.isEscape = false, one.SetEnemyProvocative(); }},
        {"the hero's death", [](Enemy& one) { one.SetProvokeWhenDead(true); }},
        {"his return", [](Enemy& one) { one.SetProvokeWhenDead(false); }},
    };
    for (const std::string& kind : kinds) {
        const Ref<SceneObject> body = world.resources->object("Prefab/Troops/" + kind);
        if (!body || !body->get<Enemy>() || kind == "Troop") continue; // what all of them are like
        using enum EnemyComeAnimation;
        for (const EnemyComeAnimation come : {ComeAnimation, DefaultIdle, Provoke, Attack}) {
            SCOPED_TRACE(kind + " comes by " + std::string(nameOf(come)));
            Enemy& one = spawn(kind, 5, {.enemyCome = come});
            EXPECT_TRUE(until(10, [&] { return one.isBorned; })) << nameOf(one.curStateType);
            for (const auto& [what, befall] : trials) {
                SCOPED_TRACE(what);
                one.HP = one.curHp = 1e6F;
                befall(one);
                run(0.4);
            }
            one.object().hide();
        }
    }
}
