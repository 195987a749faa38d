/*
 * Builds what profile pages share: the frame with its two tabs, the owner's photo and data, six
 * photo slots and a strip of players. A subclass calls keep() and then build(), and adds its own
 * parts through hooks such as fillContent(), emptySlot() and requestFaces(). Each tab is made when
 * it is first shown and kept while the other one is visible. Photos and further players arrive
 * later, so whatever is added then has to follow touchable_, which is false while the page's
 * touches are switched off.
 */
#include "social/profile/ProfilePage.h"

#include "data/codes/SocialCodes.h"
#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "social/guestbook/MyGuestBookSubView.h"
#include "ui/kit/Kit.h"
#include "ui/kit/ModalView.h"
#include "ui/kit/Sheet.h"
#include "ui/kit/TabBar.h"
#include "ui/kit/TouchPriority.h"
#include "ui/kit/UIKitScrollBar.h"
#include "ui/kit/UINode.h"
#include "ui/lists/kdsAsyncUpdateScrollView.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/MainPhoto.h"
#include "ui/parts/PlayerInfo.h"
#include "ui/screens/UIManager.h"

namespace {

// The six slots use the tags 201 to 206, which keeps them apart from the tags starting at 300.
constexpr int kSlotTags = 200, kGuestBookTag = 300, kContentTag = 301, kGuestBookTabTag = 302, kTabZ = 3;
constexpr int kSlots = 6, kFacesInPage = 15;
constexpr Size kMainPhoto{202, 202}, kSlot{134, 130};
constexpr float kMargin = 12, kBelowBorder = 20, kLeftColumn = 222;

// Parents are enabled first. The node registered last gets touches first, and a row's buttons must get them
// before the row's list.
void enableTouches(Node* node, bool enabled)
{
    // A modal window among the children is skipped with everything in it, so it stays usable while
    // the page is switched off.
    if (as<ModalView>(node)) return;
    if (as<Menu>(node) || as<ScrollingList>(node)) as<Layer>(node)->setTouchEnabled(enabled);
    for (auto& child : node->getChildren()) enableTouches(child, enabled);
}

// The photo is as wide as the slot, in its own proportions. Only what is too high is cut off.
Ref<Sprite> inSlot(Texture* photo)
{
    constexpr Size kPhoto{130, kSlot.height - 6};  // the frame's corners are rounded
    const Size whole = photo->size();
    // A photo of 260 x 390 gets the scale 0.5 and keeps the middle 248 of its height, which gives
    // 130 x 124. One of 260 x 200 isn't cut and becomes 130 x 100.
    const float scale = kPhoto.width / whole.width, height = std::min(whole.height, kPhoto.height / scale);
    auto shown = make<Sprite>(photo, Rect({0, (whole.height - height) / 2}, {whole.width, height}));
    shown->setScale(scale);
    return shown;
}

}  // namespace

ProfilePage::ProfilePage() = default;
ProfilePage::~ProfilePage() = default;

bool ProfilePage::init()
{
    setContentSize(UINode::getRealWinsize());
    return true;
}

void ProfilePage::keep(const Dictionary* profile)
{
    // The page works on a copy, so setting a value in it leaves the caller's dictionary as it was.
    // Null gives an empty profile, and the code that follows needs no check.
    profile_ = profile ? profile->copy() : make<Dictionary>();
}

// Needs profile_, so keep() must have been called. The frame comes before the owner's data, which
// is placed by borderTop_, and the tab's content follows after the delay.
void ProfilePage::build(const Look& look, const std::string& owner, PROFILE_TAB_TYPE tab)
{
    look_ = look;
    owner_ = owner;
    // Any tab other than the guest book opens the profile.
    tab_ = tab == ProfileTab::kGuestBook ? tab : ProfileTab::kProfile;
    addFrame();
    addOwner();
    scheduleOnce(&ProfilePage::showTab, look.contentDelay);
}

void ProfilePage::addFrame()
{
    const float width = getContentSize().width;
    // The town's landscape picture may have transparent parts, so the wide picture is placed behind it.
    for (const char* name : {"%d_Wide.png", "%d.png"}) {
        auto* land = place(this, assetPicture(name, dataManager()->getTownBgID()), fromTop(0, 0));
        if (land) land->setScaleX(width / land->getContentSize().width);
    }
    auto* border = place(this, pictureOrBlank("diary_borBg@2x.png"), {0, 0}, Anchor::kBottomLeft);
    // Taken before stretching. The tabs, the close button, the main photo and the content are all
    // placed relative to this height.
    borderTop_ = border->getContentSize().height;
    stretchTo(border, {width, borderTop_});
    place(this, look_.title, fromTop(0, 0));

    // The second tab begins where the picture of the first one ends.
    const float second = 4 + pictureSize("diary_tabMyprofile_On@2x.png").width, y = borderTop_ - 15;
    tabs_ = addTabs(this, this,
                    {{"diary_tabMyprofile_Off@2x.png",
                      "diary_tabMyprofile_On@2x.png",
                      {4, y},
                      ProfileTab::kProfile,
                      Anchor::kBottomLeft},
                     {"diary_tabGuestbook_Off@2x.png",
                      "diary_tabGuestbook_On@2x.png",
                      {second, y},
                      ProfileTab::kGuestBook,
                      Anchor::kBottomLeft}},
                    &ProfilePage::selectTab, tab_);
    tabs_->setCallsAgain(true);
    addCloseButton(
        this, this, {width - 48, borderTop_ + 24}, [this] { doCloseButton(); }, Anchor::kBottomRight, 300);
}

void ProfilePage::addOwner()
{
    mainPhoto_ = make<MainPhoto>();
    frame_ = place(this, make<Thumbnail>(kMainPhoto, "diary_item_upMyphoto@2x.png", mainPhoto_),
                   {kMargin, borderTop_ - kBelowBorder});
    addLanguageBubble(frame_, profile_->text("lang"), {10, 38}, Anchor::kBottomLeft);
    showSex(profile_->text("sex"));
    addNickname(frame_, profile_, -22, -10);
    addProfileCounters(this, profile_, {kMargin, 10}, {.right = 190, .today = 10, .firstRow = 50});
}

void ProfilePage::showAge(const std::string& age)
{
    // The old label is removed first, as this is called again when the birthday changes.
    discard(age_);
    age_ = addAge(frame_, age);
}

void ProfilePage::showSex(const std::string& sex)
{
    discard(sex_);
    sex_ = place(frame_, sexIcon(sex), {0, -6});
}

void ProfilePage::setMenuTouch(bool enabled)
{
    // Remembered for nodes that are added later. showTab(), putSlot() and addStrip() read it, or
    // new buttons would react beneath an open window.
    touchable_ = enabled;
    enableTouches(this, enabled);
}

// ---------------------------------------------------------------- Tabs

void ProfilePage::selectTab(int tab)
{
    // Stores the new tab and stops if it was already selected. tabChanged() runs before showTab(),
    // while the old content is still on the page.
    if (std::exchange(tab_, tab) == tab) return;
    tabChanged(tab);
    showTab();
}

void ProfilePage::guestBookSelect()
{
    click();
    // Even if choose() reports the tab itself, the check in selectTab() makes sure that the change
    // is carried out only once.
    tabs_->choose(ProfileTab::kGuestBook);
    selectTab(ProfileTab::kGuestBook);
}

void ProfilePage::showTab()
{
    // Removed without cleanup, because both tabs are kept in members and are added again later.
    for (int tag : {kContentTag, kGuestBookTabTag}) removeChildByTag(tag, false);
    if (tab_ == ProfileTab::kGuestBook) {
        if (!guestBookTab_) MakeGuestBook();
        addChild(guestBookTab_, kTabZ, kGuestBookTabTag);
    } else {
        if (!content_) MakeContent();
        addChild(content_, kTabZ, kContentTag);
    }
    // Content that has just been made has its touches enabled, so they are switched off again if
    // the page is disabled.
    if (!touchable_) setMenuTouch(false);
}

// Combines a rounded left edge with a plain picture that starts in the middle of the edge and is
// stretched over the rest of the width.
Ref<Node> ProfilePage::makeContainer() const
{
    Ref<Node> edge = pictureOrBlank("diary_contentBg_round@2x.png");
    const Size size = edge->getContentSize();
    edge->setAnchorPoint(Anchor::kTopLeft);
    edge->setPosition(kMargin + kMainPhoto.width + kMargin, borderTop_ - kBelowBorder);
    stretchTo(place(edge, "diary_contentBg@2x.png", fromTop(size.width / 2, 0)),
              {getContentSize().width - kLeftColumn, size.height});
    return edge;
}

void ProfilePage::MakeGuestBook()
{
    guestBookTab_ = makeContainer();
    guestBook_ = make<MyGuestBookSubView>();
    guestBook_->setData(owner_);
    guestBookTab_->addChild(guestBook_, kTabZ, kGuestBookTag);
    guestBookMade();
}

void ProfilePage::guestBookTableUpdate()
{
    // Before the guest book tab is first opened there is nothing to update.
    if (!guestBook_) return;
    guestBook_->setData(owner_);
    if (!touchable_) setMenuTouch(false);
    stayBehindOthers(this);
}

void ProfilePage::MakeContent()
{
    content_ = makeContainer();
    // content_ must be set before the next steps, as AddThumbNail() does nothing without it.
    fillContent(content_);
    AddThumbNail();

    const auto& x = look_.facesX;
    place(content_, "diary_profile_iconVisitor@2x.png", fromTop(x.icon, 288));
    addLabel(content_, localeText(Text::kRecentVisitors), fromTop(x.caption, 296),
             {.size = 22, .width = look_.captionWidth, .height = 22});
    stripShade_ = place(content_, "diary_profile_mask_L@2x.png", {x.shade, 8}, Anchor::kBottomLeft, 1);
    if (stripShade_) stripShade_->setVisible(false);

    // A list of its own, because addVisitors() appends to it and profile_ should stay unchanged.
    faces_ = make<Array>();
    for (auto& face : all<Dictionary>(profile_->array(look_.facesKey))) faces_->add(face);
    // A full page of 15 suggests that the server has more, while a shorter one is taken as the
    // last.
    if (!faces_->empty()) return addStrip({}, faces_->count() == kFacesInPage);
    const float middle = (x.empty + getContentSize().width - kLeftColumn) / 2;
    place(content_, "diary_lableTodayDef@2x.png", {middle, 70}, Anchor::kMiddle);
}

// The balloon gets the width that the photos leave free. On a page 1136 wide it is 492, and the
// three columns of photos begin at 490.
float ProfilePage::todayWidth() const { return getContentSize().width - 644; }

Ref<Node> ProfilePage::todayBalloon(const std::string& name) const
{
    const float height = pictureSize(name).height;
    // Only the part from 35 to 255 is stretched sideways, so the ends of the balloon keep their
    // shape.
    return slicedPicture(name, {todayWidth(), height}, Rect{35, 0, 220, height});
}

// ---------------------------------------------------------------- The six photos

void ProfilePage::AddThumbNail()
{
    if (!content_) return;
    // Downloads still running belong to the old node and are removed with it, so that their
    // pictures don't end up in the new slots.
    discard(downloads_);
    downloads_ = place(this, make<Node>(), {0, 0});
    // The avatars only fetch the pictures. What the player sees is built from them by
    // filledSlot().
    downloads_->setVisible(false);
    const auto photos = all<Dictionary>(profile_->array("pics"));
    for (int slot = 1; slot <= kSlots; ++slot) {
        const auto position = size_t(getSelectedindexSequence(slot));
        loadPhoto(slot, position < photos.size() ? photos[position].get() : nullptr);
    }
}

// The player's own photos are downloaded again, because a new photo has the same address as the photo that it
// replaces.
void ProfilePage::loadPhoto(int slot, const Dictionary* photo)
{
    // A slot without a photo or address is replaced at once. Otherwise the old button stays until
    // the download has arrived or failed.
    if (!photo || photo->view("url").empty()) return putSlot(slot, emptySlot(slot));
    auto* download = place(downloads_.get(), make<Avatar>(), {0, 0});
    // The lambda copies the slot and the main photo mark, since `photo` may no longer exist when
    // the picture arrives.
    download->setArrived({this, [this, slot, isMain = photo->boolean("isSelect")](Sprite* picture) {
                              putSlot(slot, picture ? filledSlot(slot, picture, isMain) : emptySlot(slot));
                          }});
    look_.isOwn ? download->reload(photo->text("url")) : download->loadAny(photo->text("url"));
}

Ref<Node> ProfilePage::filledSlot(int slot, Sprite* picture, bool isMain)
{
    auto photo = make<Node>();
    photo->setContentSize(kSlot);
    constexpr float kCorner = 3;
    // The black area shows above and below photos that are too low for the slot.
    place(photo, make<ColorLayer>(kBlack, 255, Size{kSlot.width - 2 * kCorner, kSlot.height - 2 * kCorner}),
          {kCorner, kCorner});
    place(photo, inSlot(picture->getTexture()), fromMiddle(0, 0), Anchor::kMiddle);
    place(photo, "diary_profile_item_upMyThumb@2x.png", {0, 0}, Anchor::kBottomLeft);
    if (isMain) place(photo, "diary_profile_lableSelect@2x.png", {78, 6}, Anchor::kBottomLeft);
    return make<ImageItem>(photo, photo, withSound({this, [this, slot](Node*) { openPhoto(slot); }}));
}

void ProfilePage::putSlot(int slot, Ref<Node> button)
{
    constexpr int kColumns = 3;
    // Slots count from 1 in rows of three. Slot 5 gives (5 - 1) % 3 = 1, the second column, and
    // lies in the lower row at 142.
    const auto column = float((slot - 1) % kColumns);
    auto menu = make<Menu>();
    place(menu.get(), button,
          fromTop(todayWidth() - 2 + 138 * column, slot <= kColumns ? 8 : 142).on(content_));
    // A download may finish while a window is open, so the new menu must not simply start enabled.
    menu->setTouchEnabled(touchable_);
    // Each slot has a menu of its own, so one can be replaced without touching the other five.
    content_->removeChildByTag(kSlotTags + slot);
    content_->addChild(menu, 0, kSlotTags + slot);
    // The new menu was registered last and would get touches before whatever lies above the page.
    stayBehindOthers(this);
}

void ProfilePage::openPhoto(int slot)
{
    // The viewer gets the index in "pics", not the slot number, and is read-only on another
    // player's page.
    uiManager()->openImageDetailView(profile_->array("pics"), getSelectedindexSequence(slot), !look_.isOwn,
                                     this);
}

// Index in "pics" of the photo in this slot, or the number of photos when the slot is empty.
int ProfilePage::getSelectedindexSequence(int slot) const
{
    auto photos = all<Dictionary>(profile_->array("pics"));
    // If nothing is found, the end of the list gives its size, which AddThumbNail() recognises as
    // an empty slot.
    return int(std::ranges::find_if(photos, [&](auto& photo) { return photo->integer("index") == slot; }) -
               photos.begin());
}

// ---------------------------------------------------------------- The strip of players

void ProfilePage::addStrip(Point start, bool hasMore)
{
    discard(strip_);
    Rect box = look_.strip;
    // The width in the look is a correction to the content's width. With -8 and a page of 1136,
    // the strip becomes 1136 - 222 - 8 = 906 wide.
    box.size.width += getContentSize().width - kLeftColumn;
    strip_ = addList<kdsAsyncUpdateScrollView>(content_, box, 0, faces_, kProfileCell,
                                               E_SCROLL_DIR::Horizontal, true, TouchPriority::kWindow, start);
    strip_->setTag(look_.stripTag);
    strip_->setShades(stripShade_, nullptr);
    strip_->getScrollView()->setUpdateDelegate(this);
    // Without further pages, pulling the strip shouldn't ask for more.
    strip_->getScrollView()->setDoNotNeedUpdate(!hasMore);
    // Otherwise the scroll bar would appear with the last picture and stay
    strip_->getScrollView()->DoInitScrollPosition();
    if (auto* bar = strip_->getScrollView()->getScrollBar()) {
        bar->setFades(true);
        bar->fadeOutScrollBar();
    }
    enableTouches(strip_, touchable_);
}

// Asks for the page after those already loaded, rounding up. 15 players give page 2. If page 2
// added only 12, the 27 players still count as two pages and page 3 follows, where rounding down
// would fetch page 2 again.
void ProfilePage::RequestUpdate()
{
    // A player who is on two pages is shown once, so a page may have added fewer.
    requestFaces((faces_->count() + kFacesInPage - 1) / kFacesInPage + 1);
}

void ProfilePage::addVisitors(Array* page)
{
    // A page that arrives while the guest book is open, or before there is a strip, is dropped.
    if (!strip_ || tab_ != ProfileTab::kProfile) return;
    // The player may have pulled the strip again before this page came.
    for (auto& face : all<Dictionary>(page)) {
        const auto isSame = [&](auto& known) { return known->text("fuid") == face->text("fuid"); };
        if (std::ranges::none_of(all<Dictionary>(faces_), isSame)) faces_->add(face);
    }
    // The strip is built anew at its old position, so it doesn't jump back to the start. A null
    // page leaves it able to ask again, and a page with fewer than 15 players ends the list.
    addStrip(strip_->getScrollView()->getPosition(), !page || page->count() == kFacesInPage);
    stayBehindOthers(this);
}
