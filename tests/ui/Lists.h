/*
 * Gives the tests of lists a top layer in a simulated window and a finger to scroll with. The
 * fixture starts a scene that holds the layer; a test adds its view there with addView(), fills it
 * with cells and calls touch(), drag() and lift(). These turn points of the layer into window
 * pixels and run a step after the event, so that the view reacts before the next one.
 */
#pragma once

#include <gtest/gtest.h>

#include "engine/scene/Director.h"
#include "kit/Game.h"
#include "ui/kit/UINode.h"
#include "ui/lists/ScrollItem.h"
#include "ui/screens/UiLayer.h"

// A cell that counts its taps and drawings.
class TestCell : public ScrollItem {
public:
    // A size without height leaves the cell with no background, and initBG() isn't called.
    explicit TestCell(Size size = {500, 142})
    {
        if (size.height <= 0) return;
        background_ = make<Node>();
        background_->setContentSize(size);
        addChild(background_);
        initBG();
    }
    void draw() override
    {
        // Shared by all cells, so comparing two turns tells which cell was drawn later.
        static int turns = 0;
        ++drawn;
        turn = ++turns;
    }
    void ccTouchEnded(Touch* touch) override
    {
        if (touch->getID() == 0 && isTap()) ++taps;
        ScrollItem::ccTouchEnded(touch);
    }
    void SetItemButtonenable(bool enabled) override { buttons = enabled; }

    int taps = 0, drawn = 0, turn = 0;
    bool buttons = false;
};

// The screen's top layer, and a finger whose positions are in design units from the lower left corner.
class Lists : public testing::Test, public testkit::World {
protected:
    explicit Lists(Size window = {1280, 720}) : World(window)
    {
        auto scene = make<Scene>();
        layer = make<UiLayer>();
        scene->addChild(layer);
        Director::shared().replaceScene(scene);
        step();
    }

    template <class T>
    Ref<T> addView(Size size, Point at = {100, 50})
    {
        auto view = make<T>();
        view->setContentSize(size);
        view->setPosition(at);
        layer->addChild(view);
        return view;
    }
    static Ref<Array> cells(int count, Size size = {500, 142})
    {
        auto cells = make<Array>();
        for (int i = 0; i < count; ++i) cells->add(make<TestCell>(size));
        return cells;
    }
    static TestCell* cell(const Ref<Array>& cells, int index) { return cells->at<TestCell>(index); }

    // Window pixels count down from the top: in a window 720 high, the world point (300, 100)
    // becomes (300, 620).
    Point pixel(Point at) const
    {
        Size window = Director::shared().getWinSize();
        Point onScreen = layer->convertToWorldSpace(at);
        return {onScreen.x, window.height - onScreen.y};
    }
    void touch(Point at, int finger = 0) { down(finger, pixel(at).x, pixel(at).y), step(); }
    void drag(Point to, int finger = 0) { move(finger, pixel(to).x, pixel(to).y), step(); }
    void lift(Point at, int finger = 0) { up(finger, pixel(at).x, pixel(at).y), step(); }
    // Touches one point, moves to another in a few frames, and stays there.
    void pull(Point from, Point to, int steps = 10)
    {
        touch(from);
        for (int i = 1; i <= steps; ++i) drag(from + (to - from) * (float(i) / float(steps)));
        // Two steps without movement, so that a lift() after this comes from a finger at rest. The
        // finger stays down until then.
        drag(to);
        drag(to);
    }

    Ref<UiLayer> layer;
};
