#include "engine/canvas/Canvas.h"
#include "engine/World.h"
#include "engine/canvas/CanvasScaler.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/Rect.h"
#include "engine/canvas/Text.h"
#include "engine/input/Input.h"

#include <benchmark/benchmark.h>

namespace {

/// A screen of labelled buttons, half of them moving, seen by the picture and by a finger that slides over it.
void lookOverCanvas(benchmark::State& state) {
    World world;
    SceneObject& canvas = SceneObject::create("Canvas");
    canvas.add<Rect>();
    canvas.add<Canvas>();
    canvas.add<CanvasScaler>();
    const auto widget = [](SceneObject& parent) -> SceneObject& {
        SceneObject& made = SceneObject::create("widget", &parent);
        made.add<Rect>().setSize({40, 20});
        return made;
    };
    std::vector<Rect*> moving;
    for (int i = 0; i < state.range(0); i += 2) {
        SceneObject& button = widget(canvas);
        button.add<Image>();
        widget(button).add<Text>().text = "武器";
        moving.push_back(button.rect());
    }
    float x = 0;
    for (auto _ : state) {
        x = x < 900 ? x + 1 : 0;
        for (Rect* one : moving) one->setAnchored(Vec2(x, 0));
        world.input->touch(0, {x, 100});
        world.step(1.0 / 60);
        benchmark::DoNotOptimize(world.interface->elements().data());
    }
}
BENCHMARK(lookOverCanvas)->Arg(200)->Arg(800)->Unit(benchmark::kMicrosecond);

} // namespace
