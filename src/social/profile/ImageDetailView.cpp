/*
 * Shows a player's photos one at a time over the whole screen, with arrows and a bar that a touch
 * slides in or out. The buttons change requested_, and getMainImage() derives everything else from
 * it: the shown index, arrows, counter and download. The finished download arrives in
 * setMainImage(). For the player's own photos the bar can also replace, remove or choose one;
 * these actions set changed_, which makes onExit() ask for fresh profile data.
 */
#include "social/profile/ImageDetailView.h"

#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "data/util/Items.h"
#include "engine/core/CallIf.h"
#include "net/downloads/ResourceDownLoadManager.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/parts/Avatar.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"

namespace {

constexpr float kBarHeight = 66, kButtonHeight = 46, kGap = 10;

Ref<MenuItem> barButton(const std::string& name, const char* caption, float x, float width, ItemCall call)
{
    auto look = [&](const char* state) {
        return slicedPicture(formatText("%s_%s@2x.png", name, state), {width, kButtonHeight});
    };
    auto item = make<ImageItem>(look("D"), look("P"), withSound(std::move(call)));
    item->setAnchorPoint(Anchor::kLeft);
    item->setPosition(x, kBarHeight / 2);
    addLabel(item, localeText(caption), fromMiddle(0, 2), {20, width - kGap, Align::Centre, kWhite, 20},
             Anchor::kMiddle, 1);
    return item;
}

// The photo's slot, which is the digit before ".jpg" in its address.
int slotOf(const std::string& url)
{
    const size_t ending = url.find(".jpg");
    return ending == std::string::npos || ending == 0 ? 0 : toInt(url.substr(ending - 1, 1));
}

// Removes the first "thum_", so "thum_7_3.jpg" becomes "7_3.jpg". Other addresses stay as they
// are.
std::string fullSizeOf(std::string url)
{
    constexpr std::string_view kSmall = "thum_";
    if (size_t at = url.find(kSmall); at != std::string::npos) url.erase(at, kSmall.size());
    return url;
}

}  // namespace

ImageDetailView::ImageDetailView(Array* photos, int index, bool readOnly)
    : page_(photos), photos_(make<Array>()), requested_(index), readOnly_(readOnly)
{
    // The view works on copies, so marking another photo as selected here doesn't alter the page's
    // records. page_ is kept for removing deleted photos there too.
    for (auto& photo : all<Dictionary>(photos)) photos_->add(photo->copy());
}

ImageDetailView::~ImageDetailView() = default;

bool ImageDetailView::init()
{
    if (!ColorLayer::init(kBlack, 255, UINode::getRealWinsize())) return false;
    setTouchEnabled(true);
    // Needed before getMainImage(), which writes to the counter in this frame.
    addTopFrame();
    auto addArrow = [this](const char* name, Point edge, float x, Handler<ImageDetailView> turn) {
        return addButton(this, this, {.name = name, .at = {edge, {x, 0}}, .call = turn, .anchor = edge}, 5);
    };
    left_ = addArrow("ProfileView_arrLeft@2x.png", Anchor::kLeft, 20, [this] { leftButton(); });
    right_ = addArrow("ProfileView_arrRight@2x.png", Anchor::kRight, -20, [this] { rightButton(); });

    // The Avatar only downloads the photo and stays hidden, because a photo is shown in its own proportions.
    download_ = place(this, make<Avatar>(), {0, 0});
    download_->setVisible(false);
    // Set before the first load is started, so that its result isn't missed.
    download_->setArrived({this, &ImageDetailView::setMainImage});
    getMainImage();
    return true;
}

void ImageDetailView::addTopFrame()
{
    const float width = getContentSize().width;
    topFrame_ = place(this, make<Node>(), fromTop(0, kBarHeight), Anchor::kBottomLeft, 10);
    stretchTo(place(topFrame_, "ProfileView_bg@2x.png", {0, 0}, Anchor::kBottomLeft), {width, kBarHeight});
    kit::addMenu(topFrame_,
                 {barButton("ProfileView_btnBack", Text::kPhotoBack, kGap, 108,
                            {this, [this](Node*) { backButton(); }})},
                 0);
    counter_ = addLabel(topFrame_, "", {140, kBarHeight / 2}, {.color = kWhite}, Anchor::kLeft);
    // Without the editing buttons mainAndDelete_ stays null, which other methods have to allow
    // for.
    if (readOnly_) return;

    float x = width;
    // Places buttons from the right edge towards the left. With a width of 960 they start at 870,
    // 648 and 522. The braced lists below are evaluated in order, which fixes which button is
    // outermost.
    auto leftwards = [&](const char* caption, float wide, void (ImageDetailView::*act)()) {
        x -= wide + kGap;
        return barButton("ProfileView_btnDef", caption, x, wide, Handler<ImageDetailView>(act).of(this));
    };
    // These two share a menu because they are hidden together for the photo that is already the
    // profile picture. The change button stays.
    mainAndDelete_ =
        kit::addMenu(topFrame_,
                     {leftwards(Text::kPhotoRemove, 80, &ImageDetailView::deleteButton),
                      leftwards(Text::kPhotoMakeProfilePicture, 212, &ImageDetailView::representButton)},
                     0);
    kit::addMenu(topFrame_, {leftwards(Text::kPhotoChange, 116, &ImageDetailView::changeButton)}, 0);
}

// Downloads only continue in the running scene, so the download manager moves to this view.
void ImageDetailView::onEnter()
{
    ColorLayer::onEnter();
    ResourceDownLoadManager::ShareInstance()->moveTo(this);
}

void ImageDetailView::onExit()
{
    ColorLayer::onExit();
    // This view is leaving the running scene, so the downloads go back to the UI layer.
    ResourceDownLoadManager::ShareInstance()->moveTo(uiManager()->getUILayer());
    if (changed_) uiManager()->setNeedMyProfileData();
}

// ---------------------------------------------------------------- The photo

Dictionary* ImageDetailView::shownPhoto() const { return photos_->at<Dictionary>(current_); }

// Shows the photo at requested_, limited to the list: with three photos, a request for 5 shows
// index 2. With no photos it updates the arrows and the counter, then stops.
void ImageDetailView::getMainImage()
{
    const int last = std::max(0, photos_->count() - 1);
    current_ = std::clamp(requested_, 0, last);
    callIf(left_.get(), &Node::setVisible, current_ > 0);
    callIf(right_.get(), &Node::setVisible, current_ < last);
    addImageCnt();
    Dictionary* photo = shownPhoto();
    if (!photo) return;
    callIf(mainAndDelete_.get(), &Node::setVisible, photo->view("isSelect") != "Y");
    const std::string url = photo->text("url");
    if (!url.empty()) slot_ = slotOf(url);
    discard(picture_);  // if the next photo doesn't load, the buttons must not seem to belong to this one
    // A new photo has the same address as the photo that it replaces, so the player's own photos are
    // reloaded.
    readOnly_ ? download_->loadAny(fullSizeOf(url)) : download_->reload(fullSizeOf(url));
}

void ImageDetailView::setMainImage(Sprite* arrived)
{
    // The height is a divisor below, so an empty picture is refused along with a missing one.
    if (!arrived || arrived->getContentSize().height <= 0) return;
    discard(picture_);
    picture_ = place(this, Ref<Node>(arrived), fromMiddle(0, 0), Anchor::kMiddle);
    // Fits the photo to the view's height and keeps its proportions. A photo 320 high in a view of
    // 640 is doubled.
    picture_->setScale(getContentSize().height / arrived->getContentSize().height);
}

void ImageDetailView::addImageCnt()
{
    // The minimum makes an empty list read "0/0" instead of "1/0".
    counter_->setString(formatText("%d/%d", std::min(current_ + 1, photos_->count()), photos_->count()));
}

// Returns false when there is no earlier photo to go to, which deleteButton() relies on.
bool ImageDetailView::leftButton()
{
    if (photos_->empty() || requested_ <= 0) return false;
    --requested_;
    getMainImage();
    return true;
}

bool ImageDetailView::rightButton()
{
    if (photos_->empty() || requested_ > photos_->count()) return false;
    ++requested_;
    getMainImage();
    return true;
}

// ---------------------------------------------------------------- The bar

void ImageDetailView::registerWithTouchDispatcher() { TouchDispatcher::shared().addTargeted(this, 0, false); }

void ImageDetailView::ccTouchEnded(Touch*) { frameShown_ ? HdeTopFrame() : showTopFrame(); }

void ImageDetailView::showTopFrame()
{
    frameShown_ = true;
    slideTopFrame(getContentSize().height - kBarHeight);
}

void ImageDetailView::HdeTopFrame()
{
    frameShown_ = false;
    // The bar hangs from its lower edge, so this height puts it just above the view.
    slideTopFrame(getContentSize().height);
}

void ImageDetailView::slideTopFrame(float y)
{
    // Ends a slide that is still running, or two actions would move the bar at once.
    topFrame_->stopAllActions();
    topFrame_->runAction(moveTo(0.3f, {0, y}));
}

void ImageDetailView::representButton()
{
    Dictionary* chosen = shownPhoto();
    if (!chosen) return;
    changed_ = true;
    socialManager()->requestSetMainImage(chosen->text("index"));
    // Comparing pointers works because the chosen record comes from this same list. Exactly one
    // photo ends up marked "Y".
    for (auto& photo : all<Dictionary>(photos_)) photo->set("isSelect", photo.get() == chosen ? "Y" : "N");
    mainAndDelete_->setVisible(false);
    auto* data = dataManager();
    // Drops the cached small picture of the player, which still shows the former choice.
    data->removeCacheImage(data->getCacheFilePath(formatText("thum_%s.jpg", data->getUserID())));
}

void ImageDetailView::deleteButton()
{
    constexpr float kAfterLastPhoto = 1.5f, kDoubleTap = 1;
    changed_ = true;
    // The reference keeps the record alive after it leaves photos_, as its index is still needed
    // below.
    const Ref<Dictionary> photo = shownPhoto();
    if (!photo || !photo->has("index")) return;
    mainAndDelete_->setEnabled(false);  // a second tap would delete the next photo
    scheduleOnce(&ImageDetailView::allowRemoving, kDoubleTap);
    socialManager()->requestDelProfileImage(photo->text("index"));
    photos_->remove(photo);
    for (auto& shown : all<Dictionary>(page_)) {
        // The page holds other objects than photos_, so the record is found by its index.
        if (shown->text("index") == photo->text("index")) page_->remove(shown.get());
    }
    // Moves to another photo. Both calls return false only when the list is empty, and then the
    // view closes after 1.5 seconds.
    if (!leftButton() && !rightButton()) scheduleOnce(&ImageDetailView::backButton, kAfterLastPhoto);
}

void ImageDetailView::allowRemoving() { mainAndDelete_->setEnabled(true); }

void ImageDetailView::changeButton()
{
    changed_ = true;
    // slot_ was taken from the shown photo's address, so the new photo goes to the same slot.
    uiManager()->openSelectPhotoView(slot_, nullptr);
}

void ImageDetailView::backButton() { uiManager()->closeImageDetailView(); }
