/*
 * Builds a modal box with an icon, a text and buttons, and carries the answer back to whoever
 * asked. An init method has to succeed first, because it makes the panel that the show methods and
 * the opacity work on; a show method then picks the parent node. The buttons, and the back key on
 * an alert that has buttons, end in answer(), which tells the listener or runs the stored call and
 * then closes the alert. The listener is held weakly, so the alert may outlive it.
 */
#include "ui/dialogs/THAlertView.h"

#include "data/util/SoundUtil.h"
#include "engine/core/CallIf.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "game/windows/PlatformLoginView.h"
#include "quest/tutorial/TutorialArrow.h"
#include "social/profile/NewProfileEditView.h"
#include "ui/kit/IndicatorView.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TouchPriority.h"
#include "ui/kit/UINode.h"
#include "ui/lists/ScrollItem.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"

namespace {

using namespace AlertIcon;
using namespace AlertType;

constexpr int kZ = 20000;  // over all windows, also those that open by themselves while the alert waits
constexpr int kOkButton = 10011;
constexpr float kRise = 40;  // the alert starts this far below the middle of the screen and rises

struct Look {
    const char* icon;
    float iconX, textX, textWidth;
};

// Beside the notice and question icons the text starts at 120 and is 294 wide. The other icons,
// kWarningCentred included, get the warning look: its text is 404 wide and starts at 20, left of
// the icon at 126.
Look lookOf(THAlertView_ICon_Type icon)
{
    switch (icon) {
        case kNotice:
            return {"notifDef_icon_def@2x.png", 38, 120, 294};
        case kQuestion:
            return {"notifSelect_icon_Select@2x.png", 36, 120, 294};
        default:
            return {"PopUp_Icon_Warning.png", 126, 20, 404};
    }
}

// Null without a running scene, without a child of this tag, or if that child is of another class.
template <class T>
T* onScene(int tag)
{
    return as<T>(callIf(Director::shared().getRunningScene(), &Node::getChildByTag, tag));
}

void removeOthers() { callIf(uiManager()->getUILayer(), &UiLayer::removeAlertView); }

}  // namespace

// `type` also serves as the icon. An alert that fails to initialise isn't shown, and the caller
// gets null.
Ref<THAlertView> THAlertView::showNew(THAlertView_Type type, const std::string& text, ITHAlertView* listener,
                                      int tag)
{
    auto alert = make<THAlertView>();
    if (!alert || !alert->initWithType(type, type, text, listener)) return nullptr;
    alert->setTag(tag);
    alert->show();
    return alert;
}

void THAlertView::notify(const std::string& text, ITHAlertView* listener, int tag)
{
    showNew(kOk, text, listener, tag);
}

void THAlertView::explain(const std::string& text, ITHAlertView* listener, int tag, int fontSize)
{
    auto alert = make<THAlertView>();
    if (!alert->initWithType3(AlertType::kOk, AlertIcon::kQuestion, text, listener, fontSize)) return;
    alert->setTag(tag);
    alert->show();
}

void THAlertView::ask(const std::string& text, ITHAlertView* listener, int tag)
{
    showNew(kOkCancel, text, listener, tag);
}

// Passes no listener, so answer() reaches only `yes`. Storing the call after the alert is shown is
// early enough, as no button can be pressed before this method returns.
void THAlertView::ask(const std::string& text, Call<> yes, int tag)
{
    auto alert = showNew(kOkCancel, text, nullptr, tag);
    if (!alert) return;
    // Null if the call's target isn't a ScrollItem; other targets aren't kept alive by this
    // reference.
    alert->card_ = as<ScrollItem>(yes.target());
    alert->yes_ = std::move(yes);
}

bool THAlertView::initWithType2(THAlertView_Type type, THAlertView_ICon_Type icon, const std::string& text,
                                ITHAlertView* listener, bool wide)
{
    // Has to be set before initWithType(), which reads it while making the label. The same holds
    // for the font size in initWithType3().
    wide_ = wide;
    return initWithType(type, icon, text, listener);
}

bool THAlertView::initWithType3(THAlertView_Type type, THAlertView_ICon_Type icon, const std::string& text,
                                ITHAlertView* listener, int fontSize)
{
    fontSize_ = fontSize;
    return initWithType(type, icon, text, listener);
}

bool THAlertView::initWithType(THAlertView_Type type, THAlertView_ICon_Type icon, const std::string& text,
                               ITHAlertView* listener)
{
    constexpr float kTextMiddle = 70, kTextTop = 22, kTextRoom = 144;
    SoundUtil::playSound("UI_notice_choose");
    if (!ColorLayer::init()) return false;
    type_ = type;
    listener_ = listener;
    card_ = as<ScrollItem>(listener);
    setAnchorPoint({0, 0});
    setContentSize(UINode::getRealWinsize());
    setTouchEnabled(true);
    dimmer_ = addDimmer(this);

    panel_ =
        place(this, pictureOrBlank("notifSelect_item_bg@2x.png"), fromMiddle(0, -kRise), Anchor::kMiddle);

    Look look = lookOf(icon);
    place(panel_, look.icon, fromTop(look.iconX, 30));
    // A negative font size means 24. A wide notice or question has 294 + 40 = 334 for its text.
    Label* label = addLabel(panel_, text, fromTop(look.textX, kTextMiddle),
                            {.size = fontSize_ < 0 ? 24 : static_cast<float>(fontSize_),
                             .width = look.textWidth + (wide_ ? 40.0f : 0),
                             .align = icon == kWarningCentred ? Align::Centre : Align::Left,
                             .height = kTextRoom},
                            Anchor::kLeft);
    // A long text is aligned at its top, since there is no room above.
    float half = label->getContentSize().height / 2;
    // The position is that of the label's middle. Up to a height of 96 it stays at 70. With a
    // height of 120, half is 60, more than 48, so the middle moves to 22 + 60 = 82 and the top
    // edge stays at 22.
    if (half > kTextMiddle - kTextTop) label->setPosition(fromTop(look.textX, kTextTop + half).on(panel_));
    addButtons();
    return true;
}

// An alert that is neither kOk nor kOkCancel gets no button, so the back key or close() has to
// remove it. The buttons are silent because answer() plays the click, for the back key too.
void THAlertView::addButtons()
{
    auto add = [this](const char* name, float x, void (THAlertView::*call)(), int tag) {
        addButton(panel_, this,
                  {.name = name,
                   .at = {x, 26},
                   .call = call,
                   .anchor = Anchor::kBottomLeft,
                   .tag = tag,
                   .sound = kSilent});
    };
    if (type_ == kOk) add("notifSelect_btnOk", 132, &THAlertView::DoOutOk, kOkButton);
    if (type_ != kOkCancel) return;
    add("notifSelect_btnOk", 29, &THAlertView::DoOutOk, kOkButton);
    add("notifSelect_btnCancle", 234, &THAlertView::DoOutCancel, kNoTag);
}

void THAlertView::registerWithTouchDispatcher()
{
    TouchDispatcher::shared().addTargeted(this, TouchPriority::kWindow, true);
}

// Passes the value on to the panel and its direct children, so that the fade in rise() shows on
// them. The dimmer belongs to the alert, not to the panel, and keeps its own opacity. Before
// initWithType() has made the panel, only the layer's value changes.
void THAlertView::setOpacity(int opacity)
{
    ColorLayer::setOpacity(opacity);
    if (!panel_) return;
    panel_->setOpacity(opacity);
    for (auto& child : panel_->getChildren()) child->setOpacity(opacity);
}

void THAlertView::setBGVisible(bool shown)
{
    if (dimmer_) dimmer_->setOpacity(shown ? 255 : 0);
}

// ---------------------------------------------------------------- Answers

void THAlertView::DoOutOk() { answer(AlertButton::kOk); }
void THAlertView::DoOutCancel() { answer(AlertButton::kCancel); }

// Without buttons there is nothing to answer: the alert goes away without a click or a call to the
// listener.
void THAlertView::backKey()
{
    if (type_ == AlertType::kOk)
        DoOutOk();
    else if (type_ == AlertType::kOkCancel)
        DoOutCancel();
    else
        removeFromParent();
}

void THAlertView::answer(THAlertView_ButtonType button)
{
    Ref<THAlertView> alive = this;  // the listener may open another alert, which removes this one
    click();
    // The tag is read and the listener called before close(), while the alert still has its
    // children. `yes_` is set only by the ask() that takes a call.
    if (auto listener = listener_.hold()) listener->callbackTHAlertView(getTag(), button);
    if (button == AlertButton::kOk) yes_();
    close();
}

void THAlertView::close()
{
    // removeFromParent() may drop the last reference to the alert, so it holds itself until the
    // method ends.
    Ref<THAlertView> alive = this;
    if (auto arrow = arrow_.hold()) arrow->close();
    arrow_.reset();
    removeAllChildren();
    removeFromParent();
}

// ---------------------------------------------------------------- Places

void THAlertView::show()
{
    if (gameManager()->isTutorial()) arrow_ = TutorialArrow::add(panel_, ArrowPoints::kRight, {0, 60});
    // Has to come before addUIChild(), or this alert could be among those removed.
    removeOthers();
    if (onScene<Node>(UITag::kProfile)) setPosition(Point() - UINode::getCenterPoint());
    uiManager()->addUIChild(this, kZ);
    if (type_ == kOkCancel) blockFirstMoment(this);
}

void THAlertView::showOverAll(int z)
{
    // The alert hangs directly in the scene here, so the UI's content scale is cancelled: a factor
    // of 2 gives a scale of 0.5.
    setScale(1 / UINode::UI_CONTENT_SCALE_FACTOR());
    Director::shared().getRunningScene()->addChild(this, z);
    // The alert registers with window priority, so it and its menus are raised one by one. The
    // dimmer is a child of the alert, the button menus are children of the panel.
    TouchDispatcher::shared().setPriority(this, TouchPriority::kGuide);
    for (const Node* parent : {static_cast<Node*>(this), panel_.get()}) {
        for (auto& child : parent->getChildren())
            callIf(as<Menu>(child), &Menu::setTouchPriority, TouchPriority::kGuide);
    }
}

// initWithType() places the panel kRise below the middle; moving the whole alert up by the same
// distance centres it.
void THAlertView::rise()
{
    constexpr float kTime = 0.3f, kRate = 0.3f;
    runAction(easeIn(together({fadeIn(kTime), moveBy(kTime, {0, kRise})}), kRate));
}

// Returns false, with nothing changed, if there is no login view. The caller then picks another
// parent.
bool THAlertView::addToLogin()
{
    Ref<PlatformLoginView> login = onScene<PlatformLoginView>(UITag::kLogin);
    if (!login) return false;
    setScale(1 / UINode::UI_CONTENT_SCALE_FACTOR());
    login->showWaiting(false);
    login->addChild(this, kZ);
    return true;
}

void THAlertView::showLoginError()
{
    removeOthers();
    rise();
    if (!addToLogin()) uiManager()->addUIChild(this, kZ);
}

void THAlertView::showNewProfileError()
{
    removeOthers();
    if (Ref<NewProfileEditView> profile = onScene<NewProfileEditView>(UITag::kProfile)) {
        setScale(profile->getScale());
        setPosition(Point() - UINode::getCenterPoint());
        profile->addChild(this, kZ);
    } else {
        uiManager()->addUIChild(this, kZ);
    }
    // Comes after setPosition(), because the rise is relative to where the alert stands.
    rise();
}

void THAlertView::showUpdateEssentialDialog()
{
    removeOthers();
    rise();
    // Without a scene only the UI layer is left as a parent. With one, the login view is
    // preferred, and otherwise the alert goes over the whole scene.
    if (!Director::shared().getRunningScene()) return uiManager()->addUIChild(this, kZ);
    if (!addToLogin()) showOverAll(kZ);
}
