/*
 * Shows the notices as a row of pages that are dragged sideways or turned one at a time.
 * layerWithLayers() makes one page per notice, and turnTo() settles on a page after a turn, a drag
 * or a cancelled touch. A page with text is ready at once, whereas a page with a picture polls
 * until its file is there. The first page reports to the window when it is ready.
 */
#include "quest/events/globalNoticeTableViewController.h"

#include "data/codes/texts/Pictures.h"
#include "data/codes/texts/Town.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "engine/graphics/Renderer.h"
#include "engine/io/Files.h"
#include "game/bridge/NativeBridge.h"
#include "quest/cutscene/SceneBoard.h"
#include "quest/events/GlobalNoticeView.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TouchPriority.h"
#include "ui/kit/UINode.h"
#include "ui/lists/Throw.h"
#include "ui/screens/UIManager.h"

namespace {
constexpr int kLastOwnBackground = 4;
// The game writes the sentence on its own picture. Pictures from elsewhere come with their words.
constexpr const char* kTrainPicture = "notice_station@2x.png";
}  // namespace

// ---------------------------------------------------------------- A page

bool globalNoticeScrollItem::init(int index, Dictionary* notice, Size size, Call<> whenReady)
{
    notice_ = notice;
    whenReady_ = std::move(whenReady);
    setContentSize(size);
    // Notices 1 to 4 have backgrounds of their own, numbered 2 to 5 in the file names. The first
    // notice and those from index 5 on share the plain one.
    bool ownBackground = index >= 1 && index <= kLastOwnBackground;
    background_ = place(
        this, ownBackground ? formatText("notice_sampleTxt%d@2x.png", index + 1) : "notice_sampleTxt@2x.png",
        fromTop(0, 0));
    if (isPicture()) {
        requestPicture(index);
        return true;
    }
    addLabel(this, notice->text("text"), fromTop(36, 104),
             {.size = 28, .width = 480, .height = size.height - 124});
    if (!notice->text("url").empty())
        link_ =
            addButton(this, this, {"notice_btnLink", fromTop(698, 410), &globalNoticeScrollItem::DoLinkURL});
    setInSight(index == 0);
    // init() runs before the page is added to the pager, so the report is scheduled instead of
    // being made from here.
    scheduleOnce({this, [this](float) { whenReady_(); }}, 0);
    return true;
}

void globalNoticeScrollItem::requestPicture(int index)
{
    downloading_ = addLabel(this, localeText(Text::kPictureLoading), fromMiddle(0, 0),
                            {.size = 30, .width = 480, .align = Align::Centre}, Anchor::kTop);
    std::string name = notice_->text("npic_hd");
    if (!name.empty()) pictureFile_ = dataManager()->getCacheFilePath(name);
    if (pictureFile_.empty()) return;  // the name isn't a plain file name
    pictureReady_ = dataManager()->isExistFile(pictureFile_);
    // A cached file needs no download. Otherwise pictureReady_ stays false until setPictureReady()
    // is called from outside. Both cases go through the polling, so whenReady_ isn't called during
    // init().
    if (!pictureReady_) tovakCallbackJNISSSL("notice_download", notice_->text("text"), name, index);
    schedule(&globalNoticeScrollItem::getNoticeImage);
}

void globalNoticeScrollItem::getNoticeImage()
{
    if (!pictureReady_) return;
    // The polling ends before the file is read, so a file that can't be decoded is tried only
    // once. Its page keeps the loading text and still reports that it is ready.
    unschedule(&globalNoticeScrollItem::getNoticeImage);
    auto bytes = Files::shared().read(pictureFile_);
    if (Ref<Image> image = bytes ? Image::decode(*bytes) : nullptr) {
        downloading_->removeFromParent();
        const std::string name = notice_->text("npic_hd");
        if (background_) background_->setTexture(TextureCache::shared().add(name, image));
        if (name == kTrainPicture) addBoardText(background_, localeText(Text::kTrainNews));
    }
    whenReady_();
}

bool globalNoticeScrollItem::isLinkedPicture() const { return isPicture() && !notice_->text("url").empty(); }

void globalNoticeScrollItem::setInSight(bool inSight)
{
    if (link_) link_->setEnabled(inSight);
}

void globalNoticeScrollItem::DoLinkURL()
{
    // Closing the window may release this page and its notice, so the address is copied first.
    std::string address = notice_->text("url");
    uiManager()->closeGlobalNoticeView();
    if (isWebAddress(address)) tovakCallbackJNISS("open_webview_url", address);
}

// ---------------------------------------------------------------- The pager

void globalNoticeTableViewController::layerWithLayers(const Array& notices, const Rect& view,
                                                      GlobalNoticeView* window)
{
    window_ = window;
    view_ = view;
    content_ = place(this, make<Node>(), {0, 0});
    for (int i = 0; i < notices.count(); ++i) {
        Ref<Dictionary> notice = notices.at<Dictionary>(i);
        // A missing entry becomes an empty notice, so that the tags of the pages still match the
        // indices of the notices.
        if (!notice) notice = make<Dictionary>();
        Call<> whenReady = i == 0 ? Call<>(window, &GlobalNoticeView::DoEasyIn) : Call<>();
        auto page = make<globalNoticeScrollItem>(i, notice.get(), view.size, whenReady);
        // Page i lies i widths to the right. With a width of 600, page 2 is 1200 from the origin,
        // and moving content_ to restingX(2) = -1200 brings it into view.
        page->setPosition(view.origin - Point{restingX(i), 0});
        content_->addChild(page, 0, i);
    }
    setTouchEnabled(true);
}

globalNoticeScrollItem* globalNoticeTableViewController::pageAt(int index) const
{
    return content_->getChild<globalNoticeScrollItem>(index);
}

void globalNoticeTableViewController::visit()
{
    Renderer::shared().pushClip(worldTransform().apply(view_));
    Layer::visit();
    Renderer::shared().popClip();
}

void globalNoticeTableViewController::turnTo(int page)
{
    // Disabling comes before enabling, because the page can stay the same, at either end of the
    // row or after a cancelled touch.
    callIf(pageAt(page_), &globalNoticeScrollItem::setInSight, false);
    page_ = std::clamp(page, 0, lastPage());
    callIf(pageAt(page_), &globalNoticeScrollItem::setInSight, true);
    if (window_) window_->UpdateIndex(page_ + 1);
    content_->stopAllActions();
    content_->runAction(springBack({restingX(page_), 0}));
}

void globalNoticeTableViewController::registerWithTouchDispatcher()
{
    TouchDispatcher::shared().addTargeted(this, TouchPriority::kWindow, false);
}

bool globalNoticeTableViewController::ccTouchBegan(Touch* touch)
{
    lastMove_ = 0;
    // A touch that begins outside the pages can still drag them, but it can't count as a tap.
    tapsPage_ = view_.contains(convertToNodeSpace(touch->getLocation()));
    return true;
}

void globalNoticeTableViewController::ccTouchMoved(Touch* touch)
{
    tapsPage_ = false;
    lastMove_ = (touch->getLocation().x - touch->getPreviousLocation().x) * UINode::UI_CONTENT_SCALE_FACTOR();
    content_->stopAllActions();
    content_->setPositionX(std::clamp(content_->getPosition().x + lastMove_, restingX(lastPage()), 0.0f));
}

void globalNoticeTableViewController::ccTouchEnded(Touch*)
{
    // DoLinkURL() closes the window, and this reference keeps the page alive until it returns.
    Ref<globalNoticeScrollItem> page = pageAt(page_);
    if (tapsPage_ && page && page->isLinkedPicture()) {
        click();
        return page->DoLinkURL();
    }
    // The last movement decides, not the distance. On page 1 a final move of -8 gives 1 + 1 - 0 =
    // 2, and a touch without movement springs back to page 1.
    turnTo(page_ + (lastMove_ < 0) - (lastMove_ > 0));
}
