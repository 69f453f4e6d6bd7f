#include "engine/physics/Physics.h"

#include "engine/World.h"
#include "engine/physics/Bullet.h"

#include <algorithm>
#include <iterator>

#include <BulletCollision/BroadphaseCollision/btDbvt.h>

namespace {

/// A ray that starts no deeper than this below a surface still meets it, so that feet on the ground find the ground.
constexpr float SurfaceDepth = 1e-3F;
/// What moves is kept in a tree with this much room around it.
constexpr float Slack = 0.1F;

constexpr auto Ground = Layers::mask("Default", "ground", "board", "Bridge");

/// What stops whom: the layer of what moves, and the layers whose solid colliders are in its way.
struct Solidity {
    int layer;
    Layers::Mask solids;
};
constexpr Solidity SolidityTable[] = {
    {Layers::number("Default"), Ground | Layers::mask("Vehicle", "Shield")},
    {Layers::number("player"), Ground | Layers::mask("Vehicle", "Shield", "Enemy")},
    {Layers::number("Pet"), Ground | Layers::mask("Vehicle", "Shield", "Enemy")},
    {Layers::number("Enemy"), Ground},
    {Layers::number("Vehicle"), Ground},
};

template <class Call>
struct Visitor final : btDbvt::ICollide {
    explicit Visitor(Call& itsCall) : call(itsCall) {}
    void Process(const btDbvtNode* leaf) override { call(*static_cast<Shape*>(leaf->data)); }
    Call& call;
};

template <class Call>
struct PairVisitor final : btDbvt::ICollide {
    explicit PairVisitor(Call& itsCall) : call(itsCall) {}
    void Process(const btDbvtNode* a, const btDbvtNode* b) override {
        call(*static_cast<Shape*>(a->data), *static_cast<Shape*>(b->data));
    }
    Call& call;
};

} // namespace

/// A tree for each role, so that nobody searches among what he can't meet.
struct Physics::Space {
    struct Tree : btDbvt {
        Layers::Mask layers = 0; ///< all that ever stood in it
        int added = 0;           ///< since it was last put in order
    };
    Tree trees[3];

    Tree& operator[](Shape::Role role) { return trees[static_cast<int>(role)]; }
};

Physics::Physics() : space_(std::make_unique<Space>()) {}
Physics::~Physics() = default;

Layers::Mask Physics::solidTo(int layer) {
    for (const Solidity& one : SolidityTable)
        if (one.layer == layer) return one.solids;
    return Ground;
}

// ---------------------------------------------------------------- what is where

void Physics::add(Shape& shape) {
    shape.entry_ = ++entries_;
    shape.since_ = world().clock.physicsSteps();
    refreshLater(shape);
}

void Physics::remove(Shape& shape) {
    if (shape.stale_) std::erase(stale_, &shape);
    shape.stale_ = false;
    if (shape.leaf_) (*space_)[shape.leafRole_].remove(shape.leaf_);
    shape.leaf_ = nullptr;

    const auto has = [&](const Contact& one) { return one.a == &shape || one.b == &shape; };
    std::erase_if(contacts_, has);
    for (std::vector<Contact>* news : {&left_, &entered_, &stayed_})
        std::replace_if(news->begin(), news->end(), has, Contact{});
}

void Physics::refreshLater(Shape& shape) {
    shape.stale_ = true;
    stale_.push_back(&shape);
}

void Physics::refresh() {
    for (Shape* one : stale_) {
        one->stale_ = false;
        one->outline_ = one->form();
        one->layer_ = Layers::bit(one->object().layer());
        const btVector3 center = toBullet(one->outline_.center), reach = toBullet(one->outline_.reach());
        btDbvtVolume box = btDbvtVolume::FromCE(center, reach);

        if (one->leaf_ && one->leafRole_ != one->role()) {
            (*space_)[one->leafRole_].remove(one->leaf_);
            one->leaf_ = nullptr;
        }
        one->leafRole_ = one->role();
        Space::Tree& tree = (*space_)[one->leafRole_];
        tree.layers |= one->layer_;
        if (one->leaf_)
            tree.update(one->leaf_, box, Slack);
        else
            one->leaf_ = tree.insert(box, one), ++tree.added;
    }
    stale_.clear();

    // Colliders that a stage lists from left to right would make a tree as deep as it has leaves.
    for (Space::Tree& tree : space_->trees)
        if (tree.added > 16 + tree.m_leaves / 4) {
            tree.optimizeTopDown(8);
            tree.added = 0;
        }
}

std::vector<Shape*>& Physics::solidsNear(Vec3 center, Vec3 reach, Layers::Mask layers, const SceneObject& except) {
    refresh();
    near_.clear();
    const auto take = [&](Shape& one) {
        if ((one.layer_ & layers) && !one.object().isBelow(except)) near_.push_back(&one);
    };
    Visitor visitor(take);
    const btDbvt& solids = (*space_)[Shape::Role::Solid];
    solids.collideTV(solids.m_root, btDbvtVolume::FromCE(toBullet(center), toBullet(reach)), visitor);
    return near_;
}

// ---------------------------------------------------------------- rays

template <class Call>
void Physics::eachHit(Vec3 origin, Vec3 direction, float length, Layers::Mask layers, Meets meets, Call&& call) {
    const float size = glm::length(direction);
    if (!(size > 0) || !(length > 0)) return;
    refresh();
    length = std::min(length, Unlimited);
    const Vec3 way = direction / size * length;
    const auto meet = [&](Shape& one) {
        if (!(one.layer_ & layers)) return;
        const auto strike = strikeOn(one.outline_, origin, Vec3(0), 0, way);
        if (!strike || (strike->share == 0 && gapTo(one.outline_, origin).distance < -SurfaceDepth)) return;
        call(RayHit{one.object(), origin + way * strike->share, strike->away, strike->share * length});
    };
    Visitor visitor(meet);
    const Space::Tree& solids = (*space_)[Shape::Role::Solid];
    for (const Space::Tree& tree : space_->trees)
        if ((tree.layers & layers) && (meets == Meets::Everything || &tree == &solids))
            btDbvt::rayTest(tree.m_root, toBullet(origin), toBullet(origin + way), visitor);
}

std::optional<RayHit> Physics::ray(Vec3 origin, Vec3 direction, float length, Layers::Mask layers, Meets meets) {
    std::optional<RayHit> nearest;
    eachHit(origin, direction, length, layers, meets, [&](const RayHit& hit) {
        if (!nearest || hit.distance < nearest->distance) nearest = hit;
    });
    return nearest;
}

RayHits Physics::rays(Vec3 origin, Vec3 direction, float length, Layers::Mask layers, Meets meets) {
    RayHits all;
    eachHit(origin, direction, length, layers, meets, [&](const RayHit& hit) { all.add(hit); });
    return all;
}

void RayHits::add(const RayHit& hit) {
    const auto place =
        std::ranges::upper_bound(hits_.begin(), hits_.begin() + count_, hit.distance, {}, &RayHit::distance);
    if (place == hits_.end()) return;
    if (count_ < hits_.size()) ++count_;
    std::move_backward(place, hits_.begin() + count_ - 1, hits_.begin() + count_);
    *place = hit;
}

// ---------------------------------------------------------------- trigger news

bool Physics::Contact::operator<(const Contact& other) const {
    return std::pair(a->entry_, b->entry_) < std::pair(other.a->entry_, other.b->entry_);
}

bool Physics::canMeet(const Shape& a, const Shape& b) {
    const std::int64_t now = world().clock.physicsSteps();
    return (a.role() == Shape::Role::Volume || b.role() == Shape::Role::Volume) && (a.moves() || b.moves()) &&
           a.since_ < now && b.since_ < now && &a.object() != &b.object();
}

void Physics::findContacts() {
    refresh();
    found_.clear();
    const auto meet = [&](Shape& a, Shape& b) {
        if (!canMeet(a, b) || !overlap(a.outline_, b.outline_)) return;
        found_.push_back(a.entry_ < b.entry_ ? Contact{&a, &b} : Contact{&b, &a});
    };
    PairVisitor visitor(meet);
    Space::Tree& volumes = (*space_)[Shape::Role::Volume];
    for (const Space::Tree& tree : space_->trees)
        volumes.collideTTpersistentStack(volumes.m_root, tree.m_root, visitor);
    std::ranges::sort(found_, std::less());
}

void Physics::step() {
    findContacts();
    const auto compare = [](auto method, const std::vector<Contact>& a, const std::vector<Contact>& b,
                            std::vector<Contact>& result) {
        result.clear();
        method(a.begin(), a.end(), b.begin(), b.end(), std::back_inserter(result));
    };
    const auto difference = [](auto... range) { std::set_difference(range...); };
    const auto both = [](auto... range) { std::set_intersection(range...); };
    compare(difference, contacts_, found_, left_);
    compare(difference, found_, contacts_, entered_);
    compare(both, found_, contacts_, stayed_);
    contacts_.swap(found_);

    // What has become solid meanwhile has not been left.
    std::erase_if(left_, [](const Contact& one) { return !canMeet(*one.a, *one.b); });
    tell(left_, ComponentType::TriggerExit, &Component::onTriggerExit, "onTriggerExit");
    tell(entered_, ComponentType::TriggerEnter, &Component::onTriggerEnter, "onTriggerEnter");
    tell(stayed_, ComponentType::TriggerStay, &Component::onTriggerStay, "onTriggerStay");
}

void Physics::tell(const std::vector<Contact>& news, ComponentType::Callback kind,
                   void (Component::*callback)(SceneObject&), std::string_view name) {
    const auto hear = [&](SceneObject& object, SceneObject& other) {
        for (std::size_t i = 0; i < object.components().size(); ++i) {
            Component& one = *object.components()[i];
            if (one.type().has(kind) && one.isRunning()) guarded(&one, name, [&] { (one.*callback)(other); });
        }
    };
    for (std::size_t i = 0; i < news.size(); ++i) {
        const Contact contact = news[i]; // a callback may switch either off, which takes the rest of their news away
        if (!contact.a) continue;
        SceneObject &a = contact.a->object(), &b = contact.b->object();
        hear(a, b);
        hear(b, a);
    }
}
