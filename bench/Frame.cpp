#include "engine/World.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasScaler.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/Rect.h"
#include "engine/canvas/Text.h"
#include "engine/effects/Camera.h"
#include "engine/effects/Mesh.h"
#include "engine/effects/Particles.h"
#include "platform/FrameBuilder.h"
#include "platform/Sheet.h"

#include <benchmark/benchmark.h>

namespace {

/// What the processor does to draw a fight, besides the driver: 600 shapes, 200 widgets and 500 particles.
void buildFrame(benchmark::State& state) {
    World world;
    SceneObject& eye = SceneObject::create("eye");
    eye.setPose({30, 5, 0}, fromAngles({0, -90, 0}));
    eye.add<Camera>();
    for (int fighter = 0; fighter < 40; ++fighter) {
        SceneObject& body = SceneObject::create("fighter");
        body.setPosition({0, 0, static_cast<float>(fighter % 20) - 10});
        for (int part = 0; part < 15; ++part) {
            SceneObject& limb = SceneObject::create("limb", &body);
            limb.setLocalPosition({0, 0.2F * static_cast<float>(part), 0});
            limb.add<Mesh>().form = static_cast<Mesh::Form>(part % 4);
        }
    }
    for (int i = 0; i < 10; ++i) {
        Particles& sparks = SceneObject::create("sparks").add<Particles>();
        sparks.burst = 50;
        sparks.life = {100, 100};
        sparks.speed = {0, 0.1F};
    }

    SceneObject& canvasEye = SceneObject::create("canvas eye");
    canvasEye.setPosition(Interface::Center - Vec3(0, 0, 50));
    Camera& canvasCamera = canvasEye.add<Camera>();
    canvasCamera.depth = 1;
    canvasCamera.height = Interface::UnitsHigh;
    SceneObject& canvas = SceneObject::create("canvas");
    canvas.add<Rect>();
    canvas.add<Canvas>();
    canvas.add<CanvasScaler>().fit();
    for (int i = 0; i < 100; ++i) {
        SceneObject& plate = SceneObject::create("plate", &canvas);
        plate.add<Rect>().setAnchored(Vec2(90 * (i % 10) - 400, 50 * (i / 10) - 220));
        plate.add<Image>();
        SceneObject& label = SceneObject::create("label", &plate);
        label.add<Rect>();
        label.add<Text>().text = "攻击力 <color=#ff8000>+" + std::to_string(i) + "</color>";
    }
    world.step(1.0 / 60);

    Sheet sheet;
    FrameBuilder builder(sheet);
    for (auto _ : state) benchmark::DoNotOptimize(builder.build().flats.data());

    const Frame& frame = builder.build();
    std::size_t calls = 0;
    for (const View& view : frame.views) calls += view.batches.size();
    state.counters["calls"] = static_cast<double>(calls);
    state.counters["solids"] = static_cast<double>(frame.solids.size());
    state.counters["flats"] = static_cast<double>(frame.flats.size());
}
BENCHMARK(buildFrame)->Unit(benchmark::kMicrosecond);

} // namespace
