#include "Game.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Mover.h"

namespace {

/// In each of its callbacks it does something at random to objects and components, its own among them, and notes
/// whenever a callback comes out of turn.
class Gust : public Component {
public:
    inline static Random random{1};
    inline static int calls, depth, created, destroyed;
    inline static std::vector<Ref<SceneObject>> things;
    inline static std::function<void(std::string)> expectFault;

    void onCreate() override {
        EXPECT_EQ(std::exchange(life_, Created), New);
        ++created;
        blow();
    }
    void onEnable() override {
        EXPECT_TRUE(life_ == Created && !std::exchange(on_, true));
        EXPECT_TRUE(object().isActive() && isEnabled());
        blow();
    }
    void onStart() override {
        EXPECT_TRUE(on_ && !std::exchange(started_, true));
        blow();
    }
    void onFrame() override {
        EXPECT_TRUE(on_ && started_);
        blow();
    }
    void onPhysicsStep() override {
        EXPECT_TRUE(on_ && started_);
        blow();
    }
    void onTriggerEnter(SceneObject&) override {
        EXPECT_TRUE(on_);
        blow();
    }
    void onDisable() override {
        EXPECT_TRUE(std::exchange(on_, false));
        blow();
    }
    void onDestroy() override {
        EXPECT_FALSE(on_);
        EXPECT_EQ(std::exchange(life_, Destroyed), Created);
        ++destroyed;
        blow();
    }

private:
    enum Life { New, Created, Destroyed };

    struct Hold {
        int& count;
        explicit Hold(int& itsCount) : count(itsCount) { ++count; }
        ~Hold() { --count; }
    };
    Sequence wait() {
        const Hold hold(waiting_);
        for (int i = 0; i < 3; ++i) {
            co_await nextFrame();
            blow();
        }
    }

    static SceneObject& any() {
        std::erase(things, nullptr);
        if (things.empty()) things.push_back(SceneObject::create("thing"));
        return *things[random.whole(0, static_cast<int>(things.size()) - 1)];
    }

    void blow() {
        if (++calls > 400 || depth > 4) return;
        const Hold hold(depth);
        SceneObject& one = random.whole(0, 2) ? any() : object();
        const Ref<Gust> gust = one.get<Gust>();
        switch (random.whole(0, 15)) {
        case 0:
        case 1: return one.hide();
        case 2:
        case 3:
        case 4: return one.show();
        case 5:
        case 6: return one.setParent(random.whole(0, 2) ? &any() : nullptr);
        case 7: return one.destroy();
        case 8: return void(SceneObject::create("made", random.whole(0, 1) ? &one : nullptr).add<Gust>());
        case 9: return world().objects.all<Gust>(true).size() < 60 ? things.push_back(one.copyUnder(&any())) : void();
        case 10: return void(one.add<Gust>());
        case 11: return gust ? gust->destroy() : void();
        case 12: return gust ? gust->setEnabled(!gust->isEnabled()) : void();
        case 13: return gust ? gust->run(gust->wait()) : void();
        case 14: return one.setPosition({0, 0, random.real(-3, 3)});
        case 15: expectFault("storm"); throw std::runtime_error("storm");
        }
    }

    Life life_ = New;
    bool on_ = false, started_ = false;
    int waiting_ = 0;
};

class StormTest : public Game {
protected:
    void check(SceneObject& object) {
        const bool above = !object.parent() || object.parent()->isActive();
        EXPECT_EQ(object.isActive(), above && object.isSwitchedOn());
        EXPECT_FALSE(object.isDestroyed());
        for (Component* one : object.components()) EXPECT_EQ(one->isRunning(), object.isActive() && one->isEnabled());
        for (SceneObject* child : object.children()) check(*child);
    }
};

} // namespace

TEST_F(StormTest, CallbacksMayDoAnythingToAnyObject) {
    for (int seed = 1; seed <= 50 && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        Gust::random.reseed(seed);
        Gust::created = Gust::destroyed = 0;
        Gust::expectFault = [this](std::string text) { expectFault(std::move(text)); };
        Gust::things.clear();
        for (int i = 0; i < 12; ++i) {
            SceneObject& made = SceneObject::create("thing", i % 3 ? Gust::things.back().get() : nullptr);
            made.add<Collider>().setTrigger(true);
            made.add<Mover>();
            Gust::things.push_back(made);
        }
        Gust::calls = 0;
        for (const Ref<SceneObject>& one : std::vector(Gust::things)) one->add<Gust>();
        for (int frame = 0; frame < 20 && !HasFailure(); ++frame) {
            Gust::calls = 0;
            frames(1);
            for (SceneObject* root : std::vector(world.objects.roots())) check(*root);
        }
        Gust::calls = 300; // it blows on while the world ends
        restart();
        EXPECT_EQ(Gust::created, Gust::destroyed);
    }
}
