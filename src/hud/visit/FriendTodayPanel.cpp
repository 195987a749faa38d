/*
 * Shows the greeting in a balloon that takes the place of its button, then brings the button back.
 * The balloon opens by itself from actionDone, or from a tap, and doCloseInfoView closes it three
 * seconds later, while stopAnimation removes it at once. balloon_ tells whether one is open, and
 * greeted_ whether the automatic showing is still due.
 */
#include "hud/visit/FriendTodayPanel.h"

#include "engine/core/CallIf.h"

namespace {
constexpr float kDrop = 23, kSeconds = 0.5f, kStays = 3;
}

FriendTodayPanel::FriendTodayPanel() : MenuObj({-140, 0})
{
    auto greet = [this] {
        // click() runs only when a balloon really opened, which is why the button itself is made
        // silent.
        if (showTodayInfoView()) click();
    };
    button_ = add(this, {.name = "gnvFriend_btnTodayment", .at = {5, 0}, .call = greet, .sound = kSilent},
                  When::Idle);
    if (button_) button_->setPositionY(screen().height - button_->getContentSize().height - 24);
}

void FriendTodayPanel::actionDone()
{
    MenuObj::actionDone();
    if (!greeted_) showTodayInfoView();
}

bool FriendTodayPanel::showTodayInfoView()
{
    // Leaving before greeted_ is set lets a later actionDone try again.
    if (balloon_.isOpen() || !button_) return false;
    Node* balloon = place(getMenu(), "gnvFriend_Ment_bg@2x.png", button_->getPosition() + Point{0, 24},
                          Anchor::kTopLeft, 10);
    if (!balloon) return false;
    balloon_.hold(balloon);
    greeted_ = true;
    button_->setVisible(false);
    addLabel(balloon, greeting_, {Anchor::kLeft, {20, -6}}, {.width = 400}, Anchor::kLeft);
    fadeInAll(balloon, kSeconds);
    balloon->runAction(easeExponentialOut(moveBy(kSeconds, {0, -kDrop})));
    balloon->scheduleOnce({this, [this](float) { doCloseInfoView(); }}, kStays);
    return true;
}

bool FriendTodayPanel::doCloseInfoView()
{
    callIf(button_, &Node::setVisible, true);
    return balloon_.close({0, kDrop}, kSeconds, kSeconds);
}

void FriendTodayPanel::stopAnimation()
{
    callIf(button_, &Node::setVisible, true);
    balloon_.remove();
}
