#include "Folder.h"
#include "Game.h"

#include "engine/canvas/Rect.h"
#include "engine/content/Resources.h"
#include "engine/effects/Mesh.h"

namespace {

enum class Mood : int { Calm, Angry = 7, 发狂 = 9 };

struct Bolt {
    int size = 1;
    Need<SceneObject> nut;
    FIELDS(Bolt, size, nut)
};

class Gadget : public Component {
public:
    int count = 5;
    float speed = 1.5F;
    Mood mood = Mood::Calm;
    Color paint;
    std::array<int, 2> pair{};
    std::vector<Bolt> bolts;
    std::map<Mood, std::string> cries;
    std::map<int, float> prices;
    Ref<SceneObject> Body;
    Ref<Gadget> other;
    std::vector<Ref<SceneObject>> lamp;
    std::array<Ref<SceneObject>, 2> wheel;
    FIELDS(Gadget, count, speed, mood, paint, pair, bolts, cries, prices, Body, other, lamp, wheel)
};

class Lock : public Component {
public:
    Need<SceneObject> key;
    FIELDS(Lock, key)
};

const Registered<Gadget, Lock> registeredGadget;

class ContentTest : protected Folder, public Game {
protected:
    ContentTest() : Game({.assets = path}) {}
};

} // namespace

TEST_F(ContentTest, BuildsATreeWithItsFieldsAndReferences) {
    write("Prefab/Coin.json", "{}");
    write("Toy.json", R"({
        // An object with one of everything.
        "tag": "Box", "layer": "board", "position": [1, 2, 3], "angles": [0, 90, 0], "scale": 2,
        "Gadget": [
            { "count": 7, "mood": "发狂", "paint": "#ff000080", "pair": [3], "cries": { "Angry": "grr" },
              "prices": { "12": 0.5 },
              "bolts": [ { "nut": "Body/Head" }, { "nut": "@Prefab/Coin", "size": 4 } ], "other": "/Body" },
            { "enabled": false, "Body": null }
        ],
        "children": {
            "Body": { "active": false, "Gadget": {}, "children": { "Head": {}, "lamp1": {} } },
            "lamp0": { "name": "lamp" }, "Lamps": { "children": { "lamp0": {} } }, "wheel1": {}
        }
    })");
    SceneObject& toy = *world.resources->object("Toy");
    const auto gadgets = toy.all<Gadget>();
    ASSERT_EQ(gadgets.size(), 2U);
    const Gadget& one = *gadgets[0];
    EXPECT_EQ(toy.tag + toy.name, "BoxToy");
    EXPECT_EQ(toy.layer(), Layers::number("board"));
    EXPECT_NEAR(toy.toWorld({0, 0, 1}).x, 3, 1e-5);
    EXPECT_EQ(one.count, 7);
    EXPECT_EQ(one.speed, 1.5F);
    EXPECT_EQ(one.mood, Mood::发狂);
    EXPECT_EQ(one.paint, (Color{1, 0, 0, 128 / 255.0F}));
    EXPECT_EQ(one.pair[0], 3);
    EXPECT_EQ(one.cries.at(Mood::Angry), "grr");
    EXPECT_EQ(one.prices.at(12), 0.5F);
    EXPECT_EQ(one.bolts.at(0).nut, toy.find("Body/Head"));
    EXPECT_EQ(one.bolts.at(1).nut, world.resources->object("Prefab/Coin"));
    EXPECT_EQ(one.Body, toy.find("Body"));
    EXPECT_EQ(one.other, toy.find("Body")->get<Gadget>());
    ASSERT_EQ(one.lamp.size(), 2U);
    EXPECT_EQ(one.lamp[1], toy.find("Body/lamp1"));
    EXPECT_EQ(one.wheel[1], toy.find("wheel1"));
    EXPECT_FALSE(gadgets[1]->isEnabled());
    EXPECT_FALSE(gadgets[1]->Body) << "null means none, whatever stands below";
    EXPECT_FALSE(toy.isActive()) << "a template never lives";
}

TEST_F(ContentTest, OneFileCanBeLikeAnother) {
    write("Base.json", R"({ "layer": "Pet", "Gadget": { "count": 7, "speed": 2 },
                            "children": { "Hat": { "tag": "Enemy" }, "Coat": {}, "Belt": {} } })");
    write("Mid.json", R"({ "like": "Base", "Gadget": { "speed": 3 } })");
    write("Top.json", R"({ "Lock": { "key": "Left/Hat" }, "children": {
        "Left": { "like": "Mid", "children": { "Hat": { "tag": "Boss" }, "Coat": null, "Shoe": {} } },
        "Right": { "like": "Base", "Gadget": null } } })");
    SceneObject& top = *world.resources->object("Top");
    SceneObject& left = top.child(0);
    EXPECT_EQ(left.get<Gadget>()->count, 7);
    EXPECT_EQ(left.get<Gadget>()->speed, 3);
    EXPECT_EQ(left.layer(), Layers::number("Pet"));
    ASSERT_EQ(left.childCount(), 3U);
    EXPECT_EQ(left.child(0).tag, "Boss");
    EXPECT_EQ(left.child(2).name, "Shoe");
    EXPECT_FALSE(top.child(1).get<Gadget>());
    EXPECT_EQ(top.child(1).childCount(), 3U);
}

TEST_F(ContentTest, BracesCanBeginAnewOrBeLikeSeveral) {
    write("Lamp.json", R"({ "Gadget": { "count": 1, "prices": { "1": 1 }, "speed": 3 } })");
    write("Red.json", R"({ "tag": "Box", "Gadget": { "paint": "#ff0000" } })");
    write("Both.json", R"({ "like": ["Lamp", "Red"], "Gadget": { "prices": { "like": null, "2": 2 } } })");
    const SceneObject& both = *world.resources->object("Both");
    EXPECT_EQ(both.tag, "Box");
    EXPECT_EQ(both.get<Gadget>()->speed, 3);
    EXPECT_EQ(both.get<Gadget>()->paint, (Color{1, 0, 0, 1}));
    EXPECT_EQ(both.get<Gadget>()->prices, (std::map<int, float>{{2, 2}}));
}

TEST_F(ContentTest, RepeatsInRowsAndRings) {
    write("Fence.json", R"({ "children": {
        "Post": { "repeat": { "count": 3, "position": [0, 0, 2] }, "position": [1, 0, 0] },
        "Ray": { "repeat": { "count": 4, "angles": [0, 90, 0] }, "position": [0, 0, 5] } } })");
    const SceneObject& fence = *world.resources->object("Fence");
    EXPECT_EQ(fence.childCount(), 7U);
    EXPECT_EQ(fence.find("Post2")->localPosition(), Vec3(1, 0, 4));
    EXPECT_LT(glm::distance(fence.find("Ray1")->localPosition(), Vec3(5, 0, 0)), 1e-4F);
    EXPECT_LT(glm::distance(fence.find("Ray3")->forward(), Vec3(-1, 0, 0)), 1e-4F);
}

TEST_F(ContentTest, NamedColoursArePaintedFromOutside) {
    write("colors.json", R"({ "hide": "#0000ff", "bone": "#ffffff" })");
    write("Horn.json", R"({ "colors": { "tip": "#00ff00" },
                            "Mesh": [ { "color": "hide" }, { "color": "tip" }, { "color": "bone" } ] })");
    write("Troll.json", R"({ "colors": { "tip": "#ff0000", "bone": "#000000" }, "children": {
                             "Horn": { "like": "Horn" }, "Bad": { "Gadget": { "paint": "fur" } } } })");
    expectFault("Troll.json: children/Bad/Gadget/paint: a colour is wanted");
    const auto colors = [](SceneObject& horn) {
        std::vector<Color> all;
        for (const Ref<Mesh>& one : horn.all<Mesh>()) all.push_back(one->shownColor());
        return all;
    };
    constexpr Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1}, White{1, 1, 1, 1}, Black{0, 0, 0, 1};
    EXPECT_EQ(colors(*world.resources->object("Horn")), (std::vector{Blue, Green, White}));
    SceneObject& horn = *world.resources->object("Troll")->find("Horn");
    EXPECT_EQ(colors(horn), (std::vector{Blue, Red, Black}));

    write("Planet.json", R"({ "Atmosphere": { "colors": { "hide": "#ff0000", "bone": "#ff0000" } } })");
    world.resources->object("Planet")->copy({});
    EXPECT_EQ(colors(horn), (std::vector{Red, Red, Black})) << "a planet changes what nobody else has painted";
}

TEST_F(ContentTest, EveryFaultIsNamedWithFileAndPlace) {
    const struct {
        const char* text;
        const char* fault;
    } cases[] = {
        {"{\n  \"tag\": \"Box\",\n  \"layer\" \"ground\"\n}", ": line 3, column "},
        {"", ": line 1, column 1"},
        {R"({"children": {"A": {"tag": "Box", "tag": "Box"}}})", ": children/A/tag: this is written twice"},
        {R"({"children": {"A": {"Gadgett": {}}}})", ": children/A/Gadgett: there is no component"},
        {R"({"positon": [1, 2, 3]})", ": positon: there is no component"},
        {R"({"tag": "Enmey"})", ": tag: there is no tag \"Enmey\""},
        {R"({"layer": "grond"})", ": layer: there is no layer \"grond\""},
        {R"({"Gadget": {"cuont": 3}})", ": Gadget/cuont: there is no such field"},
        {R"({"Gadget": {"bolts": [{"nut": "."}, {"nut": ".", "sise": 2}]}})",
         ": Gadget/bolts/1/sise: there is no such field"},
        {R"({"Gadget": {"count": "3"}})", ": Gadget/count: a number is wanted"},
        {R"({"Gadget": {"count": 2.5}})", ": Gadget/count: a whole number is wanted"},
        {R"({"Gadget": {"count": 3000000000}})", ": Gadget/count: the number is out of range"},
        {R"({"Gadget": {"mood": "Sad"}})", ": Gadget/mood: there is no value \"Sad\""},
        {R"({"Gadget": {"paint": "red"}})", ": Gadget/paint: a colour is wanted"},
        {R"({"Gadget": {"pair": [1, 2, 3]}})", ": Gadget/pair: the list has room for 2"},
        {R"({"Gadget": {"cries": {"Sad": "sob"}}})", ": Gadget/cries/Sad: there is no value"},
        {R"({"Gadget": {"prices": {"x": 1}}})", ": Gadget/prices/x: a number is wanted"},
        {R"({"Gadget": [{}, 3]})", ": Gadget/1: fields are written in braces"},
        {R"({"Gadget": {"Body": "Hans"}})", ": Gadget/Body: \"Hans\" leads nowhere"},
        {R"({"Gadget": {"Body": "/Hans"}})", ": Gadget/Body: \"/Hans\" leads nowhere"},
        {R"({"Gadget": {"Body": "@Hans"}})", ": Gadget/Body: \"@Hans\" leads nowhere"},
        {R"({"Gadget": {"other": "A"}, "children": {"A": {}}})", ": Gadget/other: \"A\" has no "},
        {R"({"children": {"A": {"Lock": {}}}})", ": children/A/Lock: key must be set"},
        {R"({"Gadget": {"bolts": [{}]}})", ": Gadget/bolts/0: nut must be set"},
        {R"({"children": [{}]})", ": children: children are written by name"},
        {R"([1, 2])", ": an object is written in braces"},
        {R"({"like": "Nobody"})", ": like: there is no \"Nobody\" to be like"},
        {R"({"like": 5})", ": like: a text is wanted"},
    };
    int number = 0;
    for (const auto& one : cases) {
        const std::string file = "Case" + std::to_string(++number);
        write(file + ".json", one.text);
        expectFault(file + ".json" + one.fault);
        world.resources->object(file);
    }
}

TEST_F(ContentTest, AFaultIsNamedWhereItIsWritten) {
    write("Lamp.json", R"({ "like": "Post", "Gadget": { "cuont": 3 }, "children": { "Bulb": { "Gadget": {} } } })");
    write("Post.json", R"({ "children": { "Bulb": { "layer": "grond", "Gadget": { "count": 1 } } } })");
    write("Road.json",
          R"({ "children": { "Left": { "like": ["Post", "Lamp"], "children": { "Bulb": { "tag": "Bx" } } } } })");
    expectFault("Lamp.json: Gadget/cuont: there is no such field, for Road.json");
    expectFault("Post.json: children/Bulb/layer: there is no layer \"grond\", for Road.json");
    expectFault("Road.json: children/Left/children/Bulb/tag: there is no tag \"Bx\"");
    world.resources->object("Road");
}

TEST_F(ContentTest, AFileThatWouldBeLikeItselfIsReported) {
    write("A.json", R"({ "tag": "Box", "children": { "In": { "like": "B" } } })");
    write("B.json", R"({ "like": "A", "layer": "Pet" })");
    expectFault("B.json: like: \"A\" would be like itself");
    EXPECT_EQ(world.resources->object("A")->child(0).layer(), Layers::number("Pet"));
}

TEST_F(ContentTest, TemplatesMayNameEachOther) {
    write("Hen.json", R"({ "Gadget": { "Body": "@Egg" } })");
    write("Egg.json", R"({ "Gadget": { "Body": "@Hen" } })");
    SceneObject& hen = *world.resources->object("Hen");
    EXPECT_EQ(hen.get<Gadget>()->Body->get<Gadget>()->Body, Ref<SceneObject>(hen));
}
