/*
 * Moves nodes in and out of view and builds panels that rise from the lower edge of the screen.
 * `rise` adds a transparent button over the upper part, then the sheet with its close button, and
 * starts the slide. Both buttons lead to `doCloseButton`, which calls `willSink`, slides the whole
 * layer down and ends in `closePanel`.
 */
#include "ui/kit/Sheet.h"

#include <algorithm>

#include "data/codes/TutorialSteps.h"
#include "ui/kit/UINode.h"

namespace {
constexpr float kSeconds = 0.3f, kRate = 0.3f;
constexpr Point kOutOfSight{0, -400};
}  // namespace

void slideIn(Node* node, Point way, Call<> then)
{
    // The node must already be at its final position. During a running slide, a point on the way
    // would be taken as home.
    Point home = node->getPosition();
    node->setPosition(home + way);
    node->runAction(sequence({easeIn(moveTo(kSeconds, home), kRate), call(std::move(then))}));
}

void slideOut(Node* node, Point way, Call<> then)
{
    node->runAction(sequence({easeOut(moveBy(kSeconds, way), kRate), call(std::move(then))}));
}

void stayBehindOthers(Node* window)
{
    Node* parent = window->getParent();
    if (!parent) return;
    auto windows = parent->getChildren();
    auto own = std::ranges::find_if(windows, [=](auto& one) { return one.get() == window; });
    // With the children A, window, B, C, first B and then C is added again. The order stays the
    // same, but both are now added later than the window's new handlers.
    for (auto over = own + 1; over != windows.end(); ++over) {
        (*over)->removeFromParent(false);
        parent->addChild(*over);
    }
}

Node* addSheet(Node* parent, const std::string& picture)
{
    auto* sheet = place(parent, make<Node>(), {0, 0}, Anchor::kBottomLeft);
    Size size{UINode::getRealWinsize().width, 0};
    if (auto* wall = place(sheet, picture, {0, 0}, Anchor::kBottomLeft, -1)) {
        wall->setScaleX(size.width / wall->getContentSize().width);
        size.height = wall->getContentSize().height;
    }
    sheet->setContentSize(size);
    return sheet;
}

void BottomSheet::rise(const std::string& picture)
{
    constexpr float kAboveMiddle = 30;
    Size screen = UINode::getRealWinsize();
    setContentSize(screen);
    setAnchorPoint({0, 0});
    setPosition(0, 0);
    if (auto* above = addButton(this, this,
                                {.name = "Screen_Hide_Bg.png",
                                 .at = fromTop(0, 0),
                                 .call = &BottomSheet::doCloseButton,
                                 .sound = kSilent})) {
        Size size = above->getContentSize();
        // On a screen 640 units high, the button gets a height of 640 / 2 - 30 = 290 units.
        above->setScale(screen.width / size.width, (screen.height / 2 - kAboveMiddle) / size.height);
        above->setOpacity(0);
    }
    sheet_ = addSheet(this, picture);
    addButton(sheet(), this,
              {.name = "C_btnClose",
               .at = fromTopRight(9, -20),
               .call = &BottomSheet::doCloseButton,
               .anchor = Anchor::kTopRight,
               .tag = TutorialTag::kPanelButton,
               .sound = kSilent});
    slideIn(this, kOutOfSight);
}

void BottomSheet::doCloseButton()
{
    // A second tap during the slide would otherwise lead to another call of `closePanel`.
    if (std::exchange(sinking_, true)) return;
    willSink();
    // An opening slide that is still running would pull the layer back up. Actions that `willSink`
    // starts on this layer end here too.
    stopAllActions();
    // Measured from the present position, as the sheet may still be rising: from y = -100 the way
    // is -300, which also ends at -400.
    slideOut(this, kOutOfSight - getPosition(), {this, [this] {
                                                     click();
                                                     closePanel();
                                                 }});
}
