#include "Blows.h"
#include "StageEntry.h"

#include "combat/EffectCollider.h"
#include "combat/Player.h"
#include "combat/StepAttack.h"
#include "enemies/Boss.h"
#include "engine/Log.h"
#include "engine/World.h"
#include "engine/animation/Animator.h"
#include "engine/content/Resources.h"
#include "engine/effects/Mesh.h"
#include "engine/effects/Particles.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "foundation/ResourcePool.h"
#include "platform/Options.h"
#include "progress/DataManager.h"
#include "spare/AttackCollider.h"

#include <algorithm>
#include <filesystem>
#include <functional>
#include <map>
#include <set>

#include <fmt/core.h>

namespace {

/// From one number to another; empty until something is in it.
struct Span {
    float from = 1000, to = -1000;

    bool isEmpty() const { return from > to; }
    void add(const Span& other) {
        from = std::min(from, other.from);
        to = std::max(to, other.to);
    }
    Span within(const Span& other) const {
        const Span both{std::max(from, other.from), std::min(to, other.to)};
        return both.isEmpty() ? Span{} : both;
    }
    /// How far another one goes beyond it.
    float lacks(const Span& other) const {
        if (other.isEmpty()) return 0;
        return isEmpty() ? other.to - other.from : std::max(from - other.from, other.to - to);
    }
};

/// The stretch of the road over which things are seen, as far as they are at some heights, and how high they go.
struct Sight {
    Span heights, seen{};
    float top = -1000;

    void add(Vec3 at, float radius = 0) {
        top = std::max(top, at.y);
        if (at.y > heights.from && at.y < heights.to) seen.add({at.z - radius, at.z + radius});
    }

    void add(const Mesh& mesh) {
        constexpr int Steps = 16;
        constexpr float Visible = 0.12F; // a crescent's ends are as thin as hairs
        const auto addPoint = [&](float angle, float y, float radius) {
            const Vec3 point{std::sin(glm::radians(angle)) * radius, y, std::cos(glm::radians(angle)) * radius};
            add(mesh.object().toWorld(mesh.center + mesh.angles * (point * mesh.size * 0.5F)));
        };
        for (int i = 0; i <= Steps; ++i) {
            const float way = static_cast<float>(i) / Steps * 2 - 1; // from one end to the other, or from below up
            if (mesh.form == Mesh::Form::Ring) {
                const float breadth = 1 - std::abs(way) * (1 - mesh.taper);
                if (breadth < Visible) continue;
                addPoint(mesh.arc * way / 2, 0, 1);
                addPoint(mesh.arc * way / 2, 0, 1 - (1 - mesh.hole) * breadth);
            } else {
                const bool isRound = mesh.form == Mesh::Form::Ball || mesh.form == Mesh::Form::Capsule;
                const float radius = isRound ? std::sqrt(1 - way * way) : 1 + (mesh.taper - 1) * (way + 1) / 2;
                for (float angle = 0; angle < 360; angle += 45) addPoint(angle, way, radius);
            }
        }
    }
};

bool hasFaded(const Mesh& mesh) {
    float shown = mesh.shownColor().a;
    for (const char* name : {"_TintColor", "_Color"})
        if (mesh.has(name)) shown *= mesh.getColor(name).a;
    return shown < 0.3F;
}

bool isIn(const SceneObject& top, const SceneObject* object) {
    while (object && object != &top) object = object->parent();
    return object;
}

/// What was thrown or sent out, if this is a part of such a thing: it brings its own picture along.
const SceneObject* sentOut(const SceneObject& part) {
    const Ref<RoleSpawn> attack = part.inParents<RoleSpawn>();
    if (!attack || attack->object().inParents<RoleBase>() || !attack->object().inChildren<Drawable>()) return nullptr;
    return &attack->object();
}

/// Watches one fighter's blows. Whatever wasn't there while he stood calm belongs to them: light, and what lights up on
/// claws and blades.
class BlowsOf {
public:
    BlowsOf(std::string name, RoleBase& fighter)
        : name_(std::move(name)), fighter_(fighter), hero_(fighter.object().get<Player>()) {
        for (const Ref<Drawable>& one : world().objects.all<Drawable>()) calm_.insert(one.get());
        world().draw = [this] { look(); };
    }
    ~BlowsOf() {
        world().draw = {};
        for (const auto& [source, looks] : looks_) compare(looks);
    }
    BlowsOf(const BlowsOf&) = delete;

private:
    void look() {
        if (!fighter_ || !fighter_->object().isActive()) return;
        std::map<const SceneObject*, Look> now;
        const Vec3 feet = fighter_->object().position();
        const float half = fighter_->characterControllerRadius;
        now[nullptr].body = now[nullptr].tells = {feet.z - half, feet.z + half};
        now[nullptr].isRight = fighter_->object().facesRight();
        findHurting(now);
        findShown(now);
        for (auto& [source, look] : now) {
            look.move = source ? source->name : fighter_->object().inChildren<Animator>()->state().name;
            looks_[source].push_back(look);
        }
    }

    /// What a moment hurts and shows, in places on the road.
    struct Look {
        double time = gameTime();
        std::string move;
        Span hurts, heights;
        Span shows; ///< blades and light
        Span tells; ///< all that explains a hit: also rings and dust on the ground, and bodies
        Span body{0, 0};
        bool isRight = true;
    };
    using Looks = std::map<const SceneObject*, Look>; ///< by what was sent out; null is the fighter

    void findHurting(Looks& now) const {
        const auto hurt = [](Look& look, Vec3 center, Vec3 reach) {
            look.hurts.add({center.z - reach.z, center.z + reach.z});
            look.heights.add({center.y - reach.y, center.y + reach.y});
        };
        for (const Ref<Collider>& volume : world().objects.all<Collider>())
            if (volume->isTrigger() && volume->isEnabled() && isHis(*volume))
                hurt(now[sentOut(volume->object())], volume->form().center, volume->form().reach());
        const SceneObject& self = fighter_->object();
        for (const Ref<StepAttack>& blow : self.allInChildren<StepAttack>())
            if (const float ahead = blow->damagePoint.damageR; ahead > 0) {
                const float behind = blow->damagePoint.isAttackRound ? ahead : 0;
                hurt(now[nullptr], self.position() + Up + self.forward() * (ahead - behind) / 2.0F,
                     {0, ahead, (ahead + behind) / 2});
            }
    }

    bool isHis(const Collider& volume) const {
        const Ref<RoleBase> owner = volume.object().inParents<RoleBase>();
        if (!hero_ && owner && owner.get() != fighter_.get()) return false;
        if (const Ref<EffectCollider> effect = volume.object().get<EffectCollider>())
            return (effect->selfType != SelfType::Enemy) == bool(hero_);
        return hero_ ? bool(volume.object().get<AttackCollider>()) : bool(volume.object().get<RoleSpawn>());
    }

    void findShown(Looks& now) const {
        constexpr float Low = 0.5F; // rings and dust on the ground are no blades
        const SceneObject& self = fighter_->object();
        const float ground = self.position().y, place = self.position().z;
        const Span ahead = self.facesRight() ? Span{place, 1000} : Span{-1000, place};
        for (const Ref<Drawable>& one : world().objects.all<Drawable>()) {
            const SceneObject& object = one->object();
            const Ref<RoleBase> owner = object.inParents<RoleBase>();
            const bool isOwn = owner && owner.get() == fighter_.get();
            const bool isBlow = !calm_.contains(one.get()) || (hero_ && isIn(*hero_->SwordTfFa, &object));
            if (owner ? !isOwn : !isBlow) continue;
            Look& look = now[sentOut(object)];
            Sight sight{look.heights.isEmpty() ? Span{ground, ground + 2} : look.heights};
            if (const auto* mesh = dynamic_cast<const Mesh*>(one.get()); mesh && !hasFaded(*mesh)) {
                sight.add(*mesh);
                const bool isRaised = isOwn && look.hurts.isEmpty(); // then what is behind him cuts nobody yet
                if (isBlow && sight.top > ground + Low)
                    look.shows.add(isRaised ? sight.seen.within(ahead) : sight.seen);
            } else if (const auto* cloud = dynamic_cast<const Particles*>(one.get())) {
                for (std::size_t i = 0; i < cloud->count(); ++i) sight.add(cloud->spot(i).at, cloud->spot(i).size / 2);
            }
            if (isBlow || !hero_) look.tells.add(sight.seen);
        }
    }

    void compare(const std::vector<Look>& looks) const {
        constexpr double Around = 0.07; // seconds before and after, in which what is seen seems to hurt
        for (auto from = looks.begin(); from != looks.end(); ++from) {
            if (from->hurts.isEmpty()) continue;
            auto to = from;
            while (to + 1 != looks.end() && !to[1].hurts.isEmpty() && to[1].move == from->move &&
                   to[1].time < to->time + Around)
                ++to;
            Span hurts, place, shows, tells;
            for (auto look = from; look <= to; ++look) {
                hurts.add(look->hurts);
                place.add(look->hurts);
                place.add(look->body);
            }
            for (const Look& look : looks) {
                if (look.time <= from->time - Around || look.time >= to->time + Around) continue;
                shows.add(look.shows);
                tells.add(look.tells);
            }
            tell(*from, "longer than it hurts", place.lacks(shows), hurts, shows);
            tell(*from, "shorter than it hurts", tells.lacks(hurts), hurts, tells);
            from = to;
        }
    }

    void tell(const Look& look, const char* fault, float units, const Span& hurts, const Span& seen) const {
        static std::set<std::string> told;
        const bool isBoss = fighter_ && fighter_->roleBaseType == RoleBaseType::Boss;
        const std::string blow = fmt::format("{}, {}", name_, look.move);
        if (units < (isBoss ? 1.5F : 1.0F) || !told.insert(blow).second) return;
        const auto ahead = [&](const Span& span) {
            const float middle = (look.body.from + look.body.to) / 2, left = span.from - middle,
                        right = span.to - middle;
            return look.isRight ? fmt::format("{:.1f} to {:.1f}", left, right)
                                : fmt::format("{:.1f} to {:.1f}", -right, -left);
        };
        Log::fault("{}: is {:.1f} units {}: it hurts from {} before it, and is seen from {}", blow, units, fault,
                   ahead(hurts), ahead(seen));
    }

    std::string name_;
    Ref<RoleBase> fighter_;
    Ref<Player> hero_; ///< if he is one
    std::set<const Drawable*> calm_;
    std::map<const SceneObject*, std::vector<Look>> looks_;
};

// ---------------------------------------------------------------- the fights

void hold(Key key, double seconds = 0.05) {
    world().input->press(key);
    run(seconds);
    world().input->release(key);
    run(0.05);
}

/// A practice field on which the fight has begun. Nothing touches the hero, so that nothing is seen of hits.
struct Field : World {
    explicit Field(const std::string& scene) : World({.assets = findAssets()}) {
        input->resize({1280, 720});
        scenes.load(scene);
        run(4);
        hero().isInvincible = true;
    }
    static Player& hero() { return *Player::Instance; }
};

/// To the right, and then to the left. It begins when the skill can be had again.
void watchHero(const std::string& name, double wait, const std::function<void(Key side)>& act) {
    for (const Key side : {Key::D, Key::A}) {
        run(wait);
        hold(side);
        run(0.5);
        const BlowsOf blows(name, Field::hero());
        act(side);
    }
}

void watchHeroes() {
    for (int weapon = 0; weapon < SavePlayer::Weapons; ++weapon) {
        const Field field("Practice");
        auto& heroes = DataManager::Instance->_savePlayers;
        for (SavePlayer& hero : heroes) {
            hero.isHave = hero.saveWeapons.at(weapon).isHave = true;
            hero.weaponI = weapon;
        }
        for (std::size_t i = 0; i < heroes.size(); ++i) {
            hold(Key::N);
            const std::size_t hero = (i + 1) % heroes.size();
            const std::string name = fmt::format("Hero{} with weapon {}", hero, weapon);
            watchHero(name, 2, [](Key) { hold(Key::J, 2); });
            watchHero(name, 1, [](Key) {
                hold(Key::Space, 0.2);
                for (int i = 0; i < 6; ++i) hold(Key::J, 0.07);
                run(0.5);
            });
            watchHero(name, 1, [](Key side) {
                world().input->press(side);
                run(0.4);
                hold(Key::J, 0.6);
                world().input->release(side);
                run(0.3);
            });
            watchHero(name, 6, [](Key) { hold(Key::U, 1.8); });
            watchHero(name, 10, [](Key) { hold(Key::I, 2.4); });
        }
    }
}

void watchPets() {
    const Field field("Practice");
    for (std::size_t pet = 0; pet < DataManager::Instance->_savePets.size(); ++pet) {
        hold(Key::M);
        watchHero(fmt::format("Pet{}", pet), 20, [](Key) { hold(Key::O, 4); });
    }
}

void watchEnemy(const std::string& name, Enemy& enemy, double seconds) {
    const auto strikes = [&] {
        return enemy.curStateType == EnemyStateType::Attack || enemy.curStateType == EnemyStateType::Skill;
    };
    do run(1);
    while (strikes());
    const BlowsOf blows(name, enemy);
    run(seconds);
}

void watchTroop(const std::string& kind) {
    for (const float side : {-8.0F, 8.0F}) {
        const Field field("Practice");
        const Vec3 place = Field::hero().object().position() + Forward * side;
        const Ref<SceneObject> troop = field.resources->object("Prefab/Troops/" + kind);
        if (!troop->get<Enemy>() || kind == "Troop") return; // a piece of others
        Enemy& made = *ResourcePool::Instance().Spawn(troop, place).get<Enemy>();
        made.SpawnInit({.isUseLevel = true, .enemyLevel = 1, .enemyCome = EnemyComeAnimation::Attack});
        watchEnemy(kind, made, 40);
    }
}

void watchBoss(const std::string& kind) {
    const Field field("Practice/" + kind);
    run(8); // his entrance
    Boss& boss = *field.objects.first<Boss>();
    for (std::size_t half = 0; half < boss.listBossPattern.size(); ++half) {
        if (half > 0) boss.ChangePattern(static_cast<int>(half), true);
        watchEnemy(fmt::format("{} in half {}", kind, half + 1), boss, 120);
    }
}

} // namespace

void compareBlows(const std::string& of) {
    const auto eachOf = [&](const char* folder, void (*watchOne)(const std::string&)) {
        std::set<std::string> kinds;
        for (const auto& file : std::filesystem::directory_iterator(findAssets() / folder))
            if (const std::string kind = file.path().stem(); kind.find(of) != std::string::npos) kinds.insert(kind);
        for (const std::string& kind : kinds) watchOne(kind);
    };
    if (of.empty() || of.starts_with("Hero")) watchHeroes();
    if (of.empty() || of.starts_with("Pet")) watchPets();
    eachOf("Prefab/Troops", watchTroop);
    eachOf("scenes/Practice", watchBoss);
}
