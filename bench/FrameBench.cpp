/*
 * Measures the engine's work apart from drawing: frames with many sprites, a touch offered to many
 * handlers, and the memory that dropped nodes leave behind. Each benchmark sets up its own `World`
 * and puts a scene from `newScene` into the director, since `frames` works on the scene that runs
 * there. Setup stays outside the timed part.
 */
#include <cmath>

#include "Measure.h"
#include "engine/scene/Director.h"
#include "engine/scene/Sprite.h"
#include "kit/Game.h"

using namespace engine;

namespace {

Ref<Scene> newScene()
{
    auto scene = make<Scene>();
    Director::shared().replaceScene(scene);
    return scene;
}

// Adds sprites with 40 different pictures to a field. 15 % of them move for ever.
void crowd(Node* field, int count)
{
    std::vector<Ref<Texture>> pictures;
    for (int i = 0; i < 40; ++i) pictures.push_back(make<Texture>(make<Image>(32, 32)));
    for (int i = 0; i < count; ++i) {
        auto sprite = make<Sprite>(pictures[static_cast<size_t>(i % 40)]);
        sprite->setPosition(static_cast<float>(i * 37 % 960), static_cast<float>(i * 53 % 640));
        // Seven different orders among the children, so the order of adding isn't the order of
        // drawing.
        field->addChild(sprite, i % 7);
        if (i % 20 < 3)
            sprite->runAction(
                forever(sequence({moveBy(0.7f, {20, 10}), easeOut(moveBy(0.7f, {-20, -10}), 0.3f)})));
    }
}

// Measures timers, actions and the walk through the tree, without drawing.
void frameWithoutDrawing(benchmark::State& state)
{
    std::vector<double> few, many;
    // A new world for each call keeps the sprites of one size from slowing the other. Only the 100
    // frames are timed, not the building of the crowd.
    auto frameMs = [](int sprites) {
        constexpr int kFrames = 100;
        testkit::World world;
        auto scene = newScene();
        crowd(scene, sprites);
        return msOf([&] { world.frames(kFrames); }) / kFrames;
    };
    for (auto _ : state) {
        few.push_back(frameMs(2000));
        many.push_back(frameMs(16000));
    }
    report("frame of 2,000 sprites without drawing", median(few), 1);
    // There are eight times as many sprites. Times of 0.5 ms and 5 ms give 10 / 8 = 1.25, which
    // still counts as linear.
    report("  for each sprite of 16,000, against 2,000", median(many) / median(few) / 8, kLinear, "times");
}
MEASURE(frameWithoutDrawing, 7);

class Cell : public Layer {
public:
    void registerWithTouchDispatcher() override { TouchDispatcher::shared().addTargeted(this, -5, false); }
    // Declines the benchmark's touches, which are at x = 100, so no cell claims one and ends the
    // search early.
    bool ccTouchBegan(Touch* touch) override { return touch->getLocation().x < 0; }
};

void touchAmongHandlers(benchmark::State& state)
{
    testkit::World world;
    auto scene = newScene();
    auto window = make<Layer>();
    auto list = make<Layer>();
    scene->addChild(window);
    window->addChild(list);
    for (int i = 0; i < 500; ++i) {
        auto cell = make<Cell>();
        cell->setTouchEnabled(true);
        list->addChild(cell);
    }
    auto& touches = TouchDispatcher::shared();
    const double took = medianMs(state, [&] {
        touches.began({{0, {100, 100}}});
        touches.ended({{0, {100, 100}}});
    });
    report("touch among 500 handlers", took * 1000, 20, "us");
}
MEASURE(touchAmongHandlers, 2000);

void nodesMadeAndDropped(benchmark::State& state)
{
    testkit::World world;
    auto scene = newScene();
    auto round = [&] {
        for (int i = 0; i < 1000; ++i) {
            auto node = make<Node>();
            node->schedule(TimerCall([](float) {}), 1);
            node->runAction(moveBy(1, {1, 1}));
            scene->addChild(node, i % 9);
        }
        // The first frame lets the engine take up the new timers and actions. The one after the
        // removal gives it the chance to let go of them before memory is read.
        world.frames(1);
        scene->removeAllChildren();
        world.frames(1);
    };
    round();
    round();  // a first round, after which the engine's lists have their final size
    const double before = heapBytes();
    for (auto _ : state) round();
    const double kept = heapBytes() - before;
    // Rounds down to whole KB, so 1,000 bytes count as 0 and 3,000 as 2. A heap that shrank counts
    // as 0 too.
    report("memory kept after 20 times 1,000 nodes with timers and actions",
           std::floor(std::max(0.0, kept) / 1024), 0, "KB");
}
MEASURE(nodesMadeAndDropped, 20);

}  // namespace
