#include <SDL.h>
#include <benchmark/benchmark.h>

#include "Work.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/Director.h"
#include "kit/Game.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/lists/kdsAsyncScrollView.h"
#include "ui/screens/UiLayer.h"

namespace {

constexpr int kCells = 1000;

// As a shop's: a background, a picture, a name and four lines with icons.
class GoodsCell : public ScrollItem {
public:
    bool setIteminfo(Dictionary* record) override
    {
        background_ = picture("notifSide_bg@2x.png");
        addChild(background_);
        initBG();
        place(this, "C_StatusIcon_Gold+@2x.png", {20, 60});
        addOutlinedLabel(this, record->text("name"), {10, 100});
        for (int line = 0; line < 4; ++line)
            addLabel(this, record->text("name"), {60, 60 + 10.0f * float(line)});
        return true;
    }
};

class GoodsList : public kdsAsyncScrollController {
public:
    Ref<ScrollItem> CreateItem(int) override { return make<GoodsCell>(); }
};

Ref<Array> records()
{
    auto all = make<Array>();
    for (int i = 0; i < kCells; ++i) {
        auto record = make<Dictionary>();
        record->set("name", format("Goods %d", i));
        all->add(record);
    }
    return all;
}

class Shop {
public:
    Shop() : world_({kWidth, kHeight})
    {
        Renderer::shared().setScreen(renderer_);
        layer_ = make<UiLayer>();
        auto scene = make<Scene>();
        scene->addChild(layer_);
        Director::shared().replaceScene(scene);
        Director::shared().step(1 / 60.0f);
    }
    ~Shop()
    {
        Renderer::shared().setScreen(nullptr);
        SDL_DestroyRenderer(renderer_);
        SDL_FreeSurface(surface_);
    }
    void open(const Ref<Array>& records)
    {
        view = make<kdsAsyncScrollView>();
        view->setContentSize({1000, 480});
        view->setPosition(50, 50);
        view->initWithLayers(records, 0, E_SCROLL_DIR::Horizontal, true, -128, {}, make<GoodsList>());
        layer_->addChild(view);
    }

private:
    static constexpr int kWidth = 1280, kHeight = 720;
    SDL_Surface* surface_ = SDL_CreateRGBSurfaceWithFormat(0, kWidth, kHeight, 32, SDL_PIXELFORMAT_ARGB8888);
    SDL_Renderer* renderer_ = SDL_CreateSoftwareRenderer(surface_);
    testkit::World world_;
    Ref<UiLayer> layer_;

public:
    Ref<kdsAsyncScrollView> view;
};

// `longest` is the frame that took most, in ms: under 16.
void openList(benchmark::State& state)
{
    Shop shop;
    auto goods = records();
    auto nextFrame = [] { Director::shared().step(1 / 60.0f); };
    auto close = [&] {
        shop.view->removeFromParent();
        shop.view.reset();
    };
    shop.open(goods);  // the font and the pictures are there when a player opens a list
    nextFrame();
    close();

    double longest = 0;
    for (auto _ : state) {
        for (int frame = 0; frame < kCells; ++frame) {
            double start = workedMs();
            if (frame == 0) shop.open(goods);
            nextFrame();
            longest = std::max(longest, workedMs() - start);
        }
        close();
    }
    state.counters["longest"] = longest;
}
BENCHMARK(openList)->Unit(benchmark::kMillisecond);

// One frame of a finger that drags the list to and fro. `overDrawing` is how much longer it takes than a
// frame in which the same cells are only drawn: under 2.
void scrollList(benchmark::State& state)
{
    Shop shop;
    shop.open(records());
    for (int frame = 0; frame < kCells; ++frame) Director::shared().step(1 / 60.0f);
    auto& touches = TouchDispatcher::shared();
    shop.view->getScrollView()->setPosition(-40000, 0);

    auto frame = [] { Director::shared().step(1 / 60.0f); };
    frame();
    auto timed = [&](auto what) {
        constexpr int kTimes = 300;
        std::vector<double> all;
        for (int i = 0; i < kTimes; ++i) {
            double start = workedMs();
            what();
            all.push_back((workedMs() - start) * 1e3);
        }
        std::nth_element(all.begin(), all.begin() + kTimes / 2, all.end());
        return all[kTimes / 2];
    };
    float x = 400, way = 5;
    touches.began({{0, {x, 300}}});
    auto scroll = [&] {
        x += way;
        if (x < 300 || x > 500) way = -way;
        touches.moved({{0, {x, 300}}});
        frame();
    };
    double scrolling = timed(scroll);
    for (auto _ : state) scroll();
    touches.ended({{0, {x, 300}}});

    auto bare = make<Layer>();
    for (auto& cell : shop.view->getScrollView()->getChildren()) {
        if (!cell->isShown()) continue;
        cell->removeFromParent(false);
        bare->addChild(cell);
    }
    bare->setPosition(shop.view->getScrollView()->getPosition());
    shop.view->removeAllChildren();
    shop.view->addChild(bare);
    state.counters["drawing"] = timed(frame);
    state.counters["overDrawing"] = scrolling / state.counters["drawing"];
}
BENCHMARK(scrollList)->Unit(benchmark::kMicrosecond);

}  // namespace
