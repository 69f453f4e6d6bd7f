#include "Game.h"

#include "progress/LGameEventDispatcher.h"

namespace {

class Listener : public Component {
public:
    std::function<void(const LItemCountChangeEvent&)> count;
    std::function<void(const LItemUpgradeEvent&)> level;
    std::function<void(const LGameDataChanedEvent&)> data;

    void OnCount(const LItemCountChangeEvent& event) { count(event); }
    void OnLevel(const LItemUpgradeEvent& event) { level(event); }
    void OnData(const LGameDataChanedEvent& event) { data(event); }
};

class EventsTest : public Game {
protected:
    std::vector<std::string> heard;

    /// Writes down each change it hears of, then does what the test wants.
    Listener& listener(const std::string& name, std::function<void(const LItemCountChangeEvent&)> then = {}) {
        Listener& made = SceneObject::create(name).add<Listener>();
        made.count = [this, name, then](const LItemCountChangeEvent& event) {
            heard.push_back(fmt::format("{}{}", name, event.nums));
            if (then) then(event);
        };
        return made;
    }
    static void listen(Listener& one) { LGameEventDispatcher::addListener<&Listener::OnCount>(one); }
    static void leave(Listener& one) { LGameEventDispatcher::removeListener<&Listener::OnCount>(one); }

    std::vector<std::string> raise(int nums) {
        heard.clear();
        LGameEventDispatcher::dispatcherEvent(LItemCountChangeEvent(2, nums, {}));
        return heard;
    }
    using Heard = std::vector<std::string>;
};

} // namespace

TEST_F(EventsTest, ANestedEventIsToldWholeAndLeavesTheOuterOneAsItWas) {
    Listener& late = listener("late");
    Listener& b = listener("b");
    Listener& a = listener("a", [&](const LItemCountChangeEvent& event) {
        if (event.nums != 1) return;
        listen(late);
        leave(b);
        LGameEventDispatcher::dispatcherEvent(LItemCountChangeEvent(2, -7, {}));
    });
    listen(a);
    listen(a);
    listen(b);
    EXPECT_EQ(raise(1), (Heard{"a1", "a-7", "b-7", "b1"})) << "who leaves or joins does so after the outer event";
    EXPECT_EQ(raise(2), (Heard{"a2", "late2"}));
}

TEST_F(EventsTest, FailingAndDestroyedListenersDontKeepTheOthersFromHearing) {
    Listener& bad = listener("bad", [](const LItemCountChangeEvent&) { throw std::runtime_error("no bar"); });
    Listener& good = listener("good");
    Listener& late = listener("late");
    listen(bad);
    listen(good);
    expectFault("bad: Listener.LItemCountChangeEvent: no bar");
    EXPECT_EQ(raise(1), (Heard{"bad1", "good1"}));
    listen(late);
    bad.object().destroy();
    frames(1);
    EXPECT_EQ(raise(2), (Heard{"good2", "late2"}));
}

TEST_F(EventsTest, EachKindHasItsOwnListeners) {
    Listener& one = listener("one");
    one.level = [&](const LItemUpgradeEvent& event) { heard.push_back(fmt::format("level of {}", event.itemId)); };
    one.data = [&](const LGameDataChanedEvent& event) { heard.push_back(fmt::format("data {}", event.dataId)); };
    listen(one);
    LGameEventDispatcher::addListener<&Listener::OnLevel>(one);
    LGameEventDispatcher::addListener<&Listener::OnData>(one);
    LGameEventDispatcher::dispatcherEvent(LItemUpgradeEvent(5));
    LGameEventDispatcher::dispatcherEvent(LGameDataChanedEvent(3));
    EXPECT_EQ(heard, (Heard{"level of 5", "data 3"}));
}
