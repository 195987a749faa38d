/*
 * Pages through the announcements in a window that waits above the screen. init() shows the wait
 * indicator, fills the pager and starts a timer; DoEasyIn() then closes the indicator and slides
 * the window down. DoCloseButton() slides it out at the bottom and lets uiManager() remove it. The
 * flags shown_ and closing_ make sure that each slide happens only once.
 */
#include "quest/events/GlobalNoticeView.h"

#include "data/codes/texts/Town.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "quest/events/globalNoticeTableViewController.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TouchPriority.h"
#include "ui/kit/UINode.h"
#include "ui/parts/NarrowScreen.h"
#include "ui/screens/UIManager.h"

namespace {
constexpr int kDim = 127;
constexpr float kSlide = 0.2f;
// Seconds to wait for the first page's picture, as the wait indicator blocks the whole game
constexpr float kLongestWait = 5;
// Shared by the button and the check mark, so that the mark lies on its box.
constexpr Spot kCheckBox = fromTop(28, 528);
}  // namespace

bool GlobalNoticeView::init()
{
    Array* notices = dataManager()->getKDGlobalNotice();
    Size screen = UINode::getRealWinsize();
    // Without notices it fails here, before the indicator is shown or the stored setting changes.
    if (!notices || !ColorLayer::init(kBlack, kDim, screen)) return false;
    // The setting is the opposite of the check box: true goes with the hidden mark that
    // addControls() creates.
    dataManager()->setGlobalNoticeAlways(true);
    uiManager()->showIndicatorView();
    setTouchEnabled(true);
    pages_ = notices->count();

    // This is one screen height above the middle, the same distance that DoEasyIn() moves it down.
    container_ = place(this, make<Node>(), fromMiddle(0, screen.height), Anchor::kMiddle);
    container_->setContentSize(screen);
    shrinkOnNarrowScreen(container_);
    Ref<Sprite> frame = pictureOrBlank("notice_bg@2x.png");
    // The pages are visible through the frame
    place(container_, frame, fromMiddle(0, 0), Anchor::kMiddle, 1);
    // The frame must be placed before this, as the pages' area is measured from its position in
    // the container.
    Rect view(frame->getBoundingBox().origin + Point{20, 84}, {888, 502});
    pager_ = place(container_, make<globalNoticeTableViewController>(), {0, 0});
    pager_->layerWithLayers(*notices, view, this);
    addControls(frame);
    // This needs the counter and arrows from addControls(), so it can't move further up.
    UpdateIndex(1);
    scheduleOnce(&GlobalNoticeView::DoEasyIn, kLongestWait);
    return true;
}

void GlobalNoticeView::addControls(Node* frame)
{
    addButtons(frame, this,
               {{"notice_btnClose", fromTop(718, 534), &GlobalNoticeView::DoCloseButton},
                {"notice_chkBox", kCheckBox, &GlobalNoticeView::DoTodayButton}});
    left_ = addButton(
        frame, this,
        {"notice_btnArrL", Spot(Anchor::kLeft, {-16, 0}), &GlobalNoticeView::DoPrev, Anchor::kLeft});
    right_ = addButton(
        frame, this,
        {"notice_btnArrR", Spot(Anchor::kRight, {22, 0}), &GlobalNoticeView::DoNext, Anchor::kRight});
    checkMark_ = place(frame, "noitce_check@2x.png", kCheckBox);
    if (checkMark_) checkMark_->setVisible(false);
    addLabel(frame, localeText(Text::kHideNewsToday), fromTop(96, 544), {.width = 500});
    counter_ =
        addLabel(frame, "", fromTop(706, 542), {.size = 30, .color = {188, 165, 144}}, Anchor::kTopRight);
}

void GlobalNoticeView::registerWithTouchDispatcher()
{
    TouchDispatcher::shared().addTargeted(this, TouchPriority::kWindow, true);
}

// With three pages, page 1 shows only the right arrow, page 2 both, and page 3 only the left one.
void GlobalNoticeView::UpdateIndex(int page)
{
    counter_->setString(formatText("%d/%d", page, pages_));
    if (left_) left_->setVisible(page > 1);
    if (right_) right_->setVisible(page < pages_);
}

void GlobalNoticeView::DoEasyIn()
{
    // The timer may fire after the window has already come in. Another run would move it down a
    // second time.
    if (std::exchange(shown_, true)) return;
    uiManager()->closeIndicatorView();
    container_->runAction(easeIn(moveBy(kSlide, {0, -getContentSize().height}), kSlide));
}

void GlobalNoticeView::DoCloseButton()
{
    // A second tap during the slide would add another move and another call to close the window.
    if (std::exchange(closing_, true)) return;
    container_->runAction(sequence({easeOut(moveBy(kSlide, {0, -getContentSize().height}), kSlide),
                                    call({uiManager(), &UIManager::closeGlobalNoticeView})}));
}

void GlobalNoticeView::DoTodayButton()
{
    // On the first tap the setting is true, so it becomes false and the mark appears. The next tap
    // reverses both.
    bool checked = dataManager()->getGlobalNoticeAlways();
    dataManager()->setGlobalNoticeAlways(!checked);
    if (checkMark_) checkMark_->setVisible(checked);
}

void GlobalNoticeView::DoPrev() { pager_->movePrevPage(); }

void GlobalNoticeView::DoNext() { pager_->moveNextPage(); }

void GlobalNoticeView::setGlobalNoticeDownloadComplete(int index)
{
    callIf(pager_->pageAt(index), &globalNoticeScrollItem::setPictureReady);
}

// If the back key closes the window while the first page is still loading, the wait indicator must close too.
void GlobalNoticeView::onExit()
{
    ColorLayer::onExit();
    // Setting the flag here also turns a later DoEasyIn() into a no-op.
    if (!std::exchange(shown_, true)) uiManager()->closeIndicatorView();
}
