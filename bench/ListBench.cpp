/*
 * Measures a list of 1,000 shop-like cells, first while it fills and then while a finger scrolls
 * it. `Stage` holds the world, the screen, the layer and the records, and its `openList` puts a
 * new view on the layer. The filling skips the drawing to the screen, while the scrolling includes
 * it and is compared with the bare drawing of the same cells.
 */
#include "Measure.h"
#include "Screen.h"
#include "engine/scene/Director.h"
#include "kit/Game.h"
#include "ui/kit/Kit.h"
#include "ui/lists/kdsAsyncScrollView.h"
#include "ui/screens/UiLayer.h"

namespace {

constexpr int kCells = 1000;

// A cell like those of a shop: a background, a picture, a name and four lines with icons.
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
    // Ignores the index, as all cells are alike. The text comes later, through setIteminfo.
    Ref<ScrollItem> CreateItem(int) override { return make<GoodsCell>(); }
};

Ref<Array> records()
{
    auto all = make<Array>();
    for (int i = 0; i < kCells; ++i) {
        auto record = make<Dictionary>();
        record->set("name", formatText("Goods %d", i));
        all->add(record);
    }
    return all;
}

class Stage : public testkit::World {
public:
    // The members below are built before this body runs, so the layer and the records already
    // exist here.
    explicit Stage(Screen::Fill fill) : World(kUsualWindow), screen_(kUsualWindow, fill)
    {
        auto scene = make<Scene>();
        scene->addChild(layer_);
        Director::shared().replaceScene(scene);
    }

    kdsAsyncScrollView* openList()
    {
        auto view = make<kdsAsyncScrollView>();
        view->setContentSize({1000, 480});
        view->setPosition(50, 50);
        view->initWithLayers(goods_, 0, E_SCROLL_DIR::Horizontal, true, -128, {}, make<GoodsList>());
        layer_->addChild(view);
        // The layer keeps the view alive, so the plain pointer is valid only until the view is
        // removed from it.
        return view.get();
    }

private:
    Screen screen_;
    Ref<UiLayer> layer_ = make<UiLayer>();
    Ref<Array> goods_ = records();
};

void openList(benchmark::State& state)
{
    Stage stage(Screen::Fill::Skipped);
    Longest longest;
    for (auto _ : state) {
        Node* view = nullptr;
        for (int frame = 0; frame < kCells; ++frame) {
            longest.time([&] {
                // Opens the list inside the first timed step, so building the view counts towards
                // the longest frame.
                if (!view) view = stage.openList();
                stage.frames(1);
            });
        }
        // Ends the round before the view is removed, so taking the list down isn't part of any
        // figure.
        longest.endRound();
        view->removeFromParent();
    }
    report("list of 1,000 cells: longest frame while it fills", longest.ms(), kFrameMs);
}
MEASURE(openList, 3);

// Measures a list that a finger drags up and down. Then puts its visible cells on a plain layer and measures
// only drawing them.
void scrollList(benchmark::State& state)
{
    Stage stage(Screen::Fill::Done);
    kdsAsyncScrollView* view = stage.openList();
    view->setVisible(false);  // hidden while it is being filled, because drawing every frame takes long
    stage.frames(kCells);
    view->setVisible(true);
    view->getScrollView()->setPosition(-40000, 0);
    stage.frames(1);

    float x = 400, way = 5;
    stage.down(0, x, 300);
    const double scrolling = medianMs(state, [&] {
        x += way;
        // Turns round just past the limits: x climbs to 505, falls to 295 and climbs again. The
        // finger stays down the whole time, so every frame is a drag and never a fling.
        if (x < 300 || x > 500) way = -way;
        stage.move(0, x, 300);
        stage.frames(1);
    });

    auto plain = make<Layer>();
    for (auto& cell : view->getScrollView()->getChildren()) {
        if (!cell->isShown()) continue;
        cell->removeFromParent(false);
        plain->addChild(cell);
    }
    // The cells keep their positions within the parent, so the new parent needs the old one's
    // position to show them at the same place.
    plain->setPosition(view->getScrollView()->getPosition());
    view->removeAllChildren();
    view->addChild(plain);
    // The benchmark's own loop can run only once and is used up by now, so this one repeats its
    // number of rounds by hand.
    std::vector<double> drawing(size_t(state.iterations()));
    for (double& took : drawing) took = msOf([&] { stage.frames(1); });
    report("  scrolling it, against drawing its visible cells", scrolling / median(drawing), 2, "times");
}
MEASURE(scrollList, 200);

}  // namespace
