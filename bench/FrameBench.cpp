#include <benchmark/benchmark.h>
#include <malloc.h>

#include <random>

#include "engine/scene/Director.h"
#include "engine/scene/Sprite.h"

using namespace engine;

namespace {

Ref<Scene> newScene()
{
    Director::renew();
    auto scene = make<Scene>();
    Director::shared().replaceScene(scene);
    return scene;
}

// Sprites of 40 pictures on a field, 15 in a hundred of them moving for ever.
void crowd(Node* field, int count)
{
    std::vector<Ref<Texture>> pictures;
    for (int i = 0; i < 40; ++i) pictures.push_back(make<Texture>(make<Image>(32, 32)));
    for (int i = 0; i < count; ++i) {
        auto sprite = make<Sprite>(pictures[static_cast<size_t>(i % 40)]);
        sprite->setPosition(static_cast<float>(i * 37 % 960), static_cast<float>(i * 53 % 640));
        field->addChild(sprite, i % 7);
        if (i % 20 < 3)
            sprite->runAction(
                forever(sequence({moveBy(0.7f, {20, 10}), easeOut(moveBy(0.7f, {-20, -10}), 0.3f)})));
    }
}

// Timers, actions and the walk; nothing is drawn.
void frameWithoutDrawing(benchmark::State& state)
{
    auto scene = newScene();
    crowd(scene, static_cast<int>(state.range(0)));
    for (auto _ : state) Director::shared().step(1 / 60.0f);
    state.SetComplexityN(state.range(0));
    scene = nullptr;
    Director::renew();
}
BENCHMARK(frameWithoutDrawing)
    ->RangeMultiplier(2)
    ->Range(2000, 16000)
    ->Unit(benchmark::kMicrosecond)
    ->Complexity();

class Cell : public Layer {
public:
    void registerWithTouchDispatcher() override { TouchDispatcher::shared().addTargeted(this, -5, false); }
    bool ccTouchBegan(Touch* touch) override { return touch->getLocation().x < 0; }
};

void touchAmongHandlers(benchmark::State& state)
{
    auto scene = newScene();
    auto window = make<Layer>();
    auto list = make<Layer>();
    scene->addChild(window);
    window->addChild(list);
    for (int i = 0; i < state.range(0); ++i) {
        auto cell = make<Cell>();
        cell->setTouchEnabled(true);
        list->addChild(cell);
    }
    auto& touches = TouchDispatcher::shared();
    for (auto _ : state) {
        touches.began({{0, {100, 100}}});
        touches.ended({{0, {100, 100}}});
    }
    scene = nullptr;
    Director::renew();
}
BENCHMARK(touchAmongHandlers)->Arg(500)->Unit(benchmark::kMicrosecond);

// A town's field while it loads: 40 of its objects get a new z in each frame.
void reorderingChildren(benchmark::State& state)
{
    auto scene = newScene();
    for (int i = 0; i < 600; ++i) scene->addChild(make<Node>(), i);
    auto children = scene->getChildren();
    std::mt19937 random(1);
    for (auto _ : state) {
        for (int i = 0; i < 40; ++i) {
            scene->reorderChild(children[random() % children.size()], static_cast<int>(random() % 600));
        }
        benchmark::DoNotOptimize(scene->getChildByTag(1));
    }
    children.clear();
    scene = nullptr;
    Director::renew();
}
BENCHMARK(reorderingChildren)->Unit(benchmark::kMicrosecond);

// A thousand nodes with timers and actions come and go; `kept` is what stays of them after 20 rounds, in
// bytes.
void nodesMadeAndDropped(benchmark::State& state)
{
    auto scene = newScene();
    auto round = [&] {
        for (int i = 0; i < 1000; ++i) {
            auto node = make<Node>();
            node->schedule(TimerCall([](float) {}), 1);
            node->runAction(moveBy(1, {1, 1}));
            scene->addChild(node, i % 9);
        }
        Director::shared().step(1 / 60.0f);
        scene->removeAllChildren();
        Director::shared().step(1 / 60.0f);
    };
    round();
    long objects = Object::living();
    size_t before = mallinfo2().uordblks;
    for (int i = 0; i < 20; ++i) round();
    state.counters["kept"] = static_cast<double>(mallinfo2().uordblks) - static_cast<double>(before);
    state.counters["objects"] = static_cast<double>(Object::living() - objects);
    for (auto _ : state) round();
    scene = nullptr;
    Director::renew();
}
BENCHMARK(nodesMadeAndDropped)->Unit(benchmark::kMicrosecond);

}  // namespace
