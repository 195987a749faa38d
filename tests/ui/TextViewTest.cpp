/*
 * Drags a text about in a 300 by 100 box with simulated touches and checks where it comes to rest.
 * open() must run before y(), as it makes the view and takes the label whose position the tests
 * read and set. Glides and returns show only after step() or frames() has let time pass.
 */
#include "Lists.h"
#include "engine/scene/Label.h"
#include "ui/parts/THTextView.h"

namespace {

class TextView : public Lists {
protected:
    TextView() : Lists({960, 640}) {}
    void open(int lines)
    {
        std::string text;
        // The closing line makes lines + 1 in all: open(99) gives 100 lines of 20, so the text is
        // 2000 high and can move by 2000 - 100 = 1900.
        for (int i = 0; i < lines; ++i) text += "A line\n";
        view = make<THTextView>();
        view->initWithString(text + "and the last", {300, 100}, Align::Left, "SourceHanSansK-Bold.otf", 20);
        view->setPosition(100, 400);
        layer->addChild(view);
        step();
        label = as<Label>(view->getChildren().front());
    }
    float y() const { return label->getPosition().y; }

    Ref<THTextView> view;
    Ref<Label> label;
};

TEST_F(TextView, ATextViewGlidesAfterADragAndStaysInItsBox)
{
    open(99);
    touch({200, 350});
    drag({200, 360});
    EXPECT_FLOAT_EQ(y(), 10);
    lift({200, 360});
    frames(40);
    EXPECT_NEAR(y(), 61.5f, 0.1f);

    touch({200, 350});
    drag({200, 350.5f});
    lift({200, 350.5f});
    frames(40);
    EXPECT_NEAR(y(), 62, 0.1f) << "too slow for a glide";

    label->setPosition(0, 0);
    touch({200, 350});
    drag({200, 340});
    // The first 10 count in full, as the text was still at its start. The next 10 count half: -10
    // - 5 = -15.
    drag({200, 330});
    EXPECT_FLOAT_EQ(y(), -15) << "beyond its end: half as far";
    lift({200, 330});
    step(0.5f);
    EXPECT_FLOAT_EQ(y(), 0);

    label->setPosition(0, 1895);
    touch({200, 350});
    drag({200, 360});
    lift({200, 360});
    step(0.5f);
    EXPECT_FLOAT_EQ(y(), 1900);
}

// A text that fits its box can't be scrolled, and a finger beside the box scrolls nothing. In both cases
// other handlers get the touch.
TEST_F(TextView, ATextViewTakesOnlyTouchesThatCanScrollIt)
{
    struct Below : Layer {
        void registerWithTouchDispatcher() override { TouchDispatcher::shared().addTargeted(this, 0, true); }
        bool ccTouchBegan(Touch*) override { return ++touches; }
        int touches = 0;
    };
    auto below = make<Below>();
    below->setTouchEnabled(true);
    layer->addChild(below);
    auto tapAt = [&](Point at) {
        touch(at);
        lift(at);
    };
    open(2);
    tapAt({200, 350});
    EXPECT_EQ(below->touches, 1);
    // open() only replaces the reference. The old view would stay in the layer and could take the
    // next touches.
    view->removeFromParent();
    open(99);
    tapAt({200, 350});
    EXPECT_EQ(below->touches, 1);
    tapAt({450, 350});
    tapAt({200, 250});
    EXPECT_EQ(below->touches, 3);

    view->removeFromParent();
    open(4);  // a text as high as its box
    touch({200, 350});
    drag({200, 360});
    lift({200, 360});
    step(0.5f);
    EXPECT_FLOAT_EQ(y(), 0);
}

}  // namespace
