/*
 * Runs the page where players see and change their own profile. initWithData() first takes a copy
 * of the profile and then builds the page from it, while the greeting field is made later, when
 * the profile tab is first shown. A finished greeting is compared with the copy and sent only if
 * it differs. Gender and birthday are changed in a separate editor, whose values updateProfile()
 * brings back to the page. After setNeedProfile(), the next onEnter() redraws the photo slots and
 * asks the server for the profile again.
 */
#include "social/profile/MyProfileView.h"

#include <cmath>

#include "data/codes/texts/Start.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "data/util/Items.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "hud/bars/UISubUserStatePanel.h"
#include "social/profile/ProfileEditView.h"
#include "social/profile/SelectPhotoView.h"
#include "ui/kit/Kit.h"
#include "ui/parts/MainPhoto.h"
#include "ui/parts/PlayerInfo.h"
#include "ui/screens/UIManager.h"

MyProfileView::MyProfileView() = default;

// The editor is a child of the UI layer, so it must be removed when the page closes.
MyProfileView::~MyProfileView() { discard(editor_); }

// SetData() must come before build(), because build() reads the owner's language, nickname and
// counters from profile_.
void MyProfileView::initWithData(Dictionary* profile, PROFILE_TAB_TYPE tab)
{
    auto* data = dataManager();
    SetData(profile);
    build({.title = "diary_titleMy@2x.png",
           .facesKey = "recentVisiters",
           .strip = {8, -18, -8, 140},
           .stripTag = 304,
           .facesX = {.icon = 12, .caption = 46, .shade = 6, .empty = 0},
           .captionWidth = 300,
           .contentDelay = 0.01f,
           .isOwn = true},
          data->getUserID(), tab);
    purse_ = UISubUserStatePanel::addTo(this);
    if (data->unionMember()) addClubFrame(frame_);
    showAge(profile_->text("age"));
    addButton(frame_.get(), this,
              {.name = "diary_profile_btnUif",
               .at = {122, 8},
               .call = &MyProfileView::openProfileEditView,
               .anchor = Anchor::kBottomLeft});
    data->setTownUserTodayCount(profile_->integer("todayVisitCount"));
    uiManager()->setTodayCount(profile_->integer("todayVisitCount"));
}

// On a narrow screen the letters are so small that the longest greeting stays in the balloon.
LabelStyle MyProfileView::todayStyle() const
{
    constexpr float kLargest = 26, kSmallest = 16, kHeight = 184;
    // The text is 120 narrower than the balloon, but on a small balloon the margin shrinks to as
    // little as 76. A balloon of 400 gives 280, one of 260 gives 160 instead of 140, and one of
    // 200 gives 124.
    const float width = std::max(todayWidth() - 120, std::min(todayWidth() - 76, 160.0f));
    // Estimates the height of the longest greeting by counting every letter as wide as its font
    // size. With a width of 280 and size 26, a row holds 10 letters and 7 rows (182) still fit
    // into 184.
    auto height = [width](float letters) {
        return std::ceil(TodayField::kLongest / std::floor(width / letters)) * letters;
    };
    // The sizes tried are 26, 24 and so on. Size 16 is the end of the search and is taken without
    // being measured.
    float letters = kLargest;
    while (letters > kSmallest && height(letters) > kHeight) letters -= 2;
    return {letters, width};
}

// Runs when the profile tab is first shown, so today_.field is null until then. The text field is
// a child of the balloon button, and a tap on the balloon opens the keyboard.
void MyProfileView::fillContent(Node* content)
{
    auto button = make<ImageItem>(todayBalloon("diary_profile_btnTodayMent_D@2x.png"),
                                  todayBalloon("diary_profile_btnTodayMent_P@2x.png"),
                                  withSound({this, [this](Node*) { TodayMentModify(); }}));
    button->setAnchorPoint(Anchor::kTopLeft);
    button->setPosition(kTodayBalloon.on(content));
    kit::addMenu(content, {button}, 0);
    today_ = {
        addTextField(button, StartText::kGreetingHint, kTodayText, todayStyle(), TodayField::kLongest),
        addLabel(button, "", {49, 19}, {34, 120, Align::Left, {232, 196, 135}}, Anchor::kBottomLeft, 1)};
    today_.field->setPurpose("greeting");
    today_.show(profile_->text("today"));
}

void MyProfileView::requestFaces(int page) { socialManager()->requestGetMoreVisitor(page); }

// selectTab() calls this before it swaps the tabs, so the greeting is saved while its field is
// still on the page.
void MyProfileView::tabChanged(PROFILE_TAB_TYPE tab)
{
    finishTyping();
    uiManager()->setselectedProfileTabType(tab);
}

// Runs once per page, since the guest book tab is built at its first opening and kept from then
// on.
void MyProfileView::guestBookMade()
{
    if (dataManager()->getNewGuestBook()) userState()->requestChkGuestBook();
}

void MyProfileView::doCloseButton()
{
    finishTyping();
    uiManager()->setAvatarUrl(dataManager()->getUserPic());
    uiManager()->setMenuMode(MenuMode::kTown);
    uiManager()->closeMyProfileView();
}

// ---------------------------------------------------------------- Photos

void MyProfileView::SetData(Dictionary* profile)
{
    keep(profile);
    // The address of the main photo becomes the player's picture, which doCloseButton() later
    // hands to the UI manager.
    for (auto& photo : all<Dictionary>(profile_->array("pics"))) {
        if (photo->boolean("isSelect")) dataManager()->setUserPic(photo->text("url"));
    }
    AddThumbNail();
    // Delayed because initWithData() gets here before build() has made mainPhoto_.
    scheduleOnce(&MyProfileView::UpdateMainImage, 0.1f);
}

void MyProfileView::UpdateMainImage()
{
    mainPhoto_->loadChosen(profile_->array("pics"), MainPhoto::Cache::Refresh);
}

void MyProfileView::ImageUpdated(Dictionary* profile)
{
    // With null the picture that is already stored stays in use.
    if (profile) dataManager()->setUserPic(profile->text("picthum"));
    uiManager()->setAvatarUrl(dataManager()->getUserPic());
}

Ref<Node> MyProfileView::emptySlot(int slot)
{
    return makeButton("myProfile_btnPhotoUp",
                      withSound({this, [this, slot](Node*) { openSelectphotoView(slot); }}));
}

void MyProfileView::openSelectphotoView(int slot)
{
    constexpr int kAboveCloseButton = 301;
    // Touches go off before the picker is added. setMenuTouch() walks through the page's children,
    // so a later call could switch off the picker's own buttons as well.
    setMenuTouch(false);
    addChild(make<SelectPhotoView>(slot), kAboveCloseButton, UITag::kPhotoPicker);
    uiManager()->setViewMode(ViewMode::kPhotoPicker);
}

void MyProfileView::closeSelectPhotoView()
{
    callIf(getChild<SelectPhotoView>(UITag::kPhotoPicker), &SelectPhotoView::doCloseButton);
    setMenuTouch(true);
}

// The page enters the scene again when the photo viewer closes.
void MyProfileView::onEnter()
{
    ProfilePage::onEnter();
    if (!needsReload_) return;
    AddThumbNail();  // a deleted photo is gone before the server replies
    scheduleOnce(&MyProfileView::requetstData, 0);
}

void MyProfileView::requetstData()
{
    // The flag stays set until the request goes out, so entering the scene again before that
    // schedules it once more.
    needsReload_ = false;
    socialManager()->getMyProfile(false);
}

// ---------------------------------------------------------------- The greeting

void MyProfileView::TodayMentModify()
{
    today_.field->setListener(this);
    today_.field->attachWithIME();
}

// Saves the greeting. It is reached only while the page is the field's listener, which is how
// finishTyping() saves and dropKeyboard() doesn't.
bool MyProfileView::onTextFieldDetach(TextField* field)
{
    onTodayChange(field->getText());
    return false;
}

bool MyProfileView::onTextFieldCancel(TextField*)
{
    dropKeyboard();
    return true;
}

// Closes the keyboard and discards the typed text.
void MyProfileView::dropKeyboard()
{
    if (!today_.field) return;
    // The listener is removed first, so closing the keyboard isn't reported and nothing is sent.
    // The greeting in profile_ then replaces the typed one.
    today_.field->setListener(nullptr);
    if (today_.field->detachWithIME()) today_.show(profile_->text("today"));
}

// Closes the keyboard and saves the typed text.
void MyProfileView::finishTyping()
{
    if (!today_.field) return;
    // The order is the reverse of dropKeyboard(): the page must still be the listener here, or the
    // typed text would be lost.
    today_.field->detachWithIME();
    today_.field->setListener(nullptr);
}

void MyProfileView::onTodayChange(std::string typed)
{
    auto valueOr = [&](const char* key, const char* missing) {
        return profile_->has(key) ? profile_->text(key) : missing;
    };
    // Both texts go through plainQuotes() before they are compared, so a difference that it
    // removes doesn't cause a request.
    const std::string text = plainQuotes(typed);
    today_.show(typed);
    if (text == plainQuotes(profile_->text("today"))) return;
    // The request carries the other profile values too, so a profile without gender or birthday
    // needs the defaults.
    socialManager()->requestSetMyProfile(profile_->text("nick"), typed, valueOr("sex", "N"),
                                         valueOr("birth", ProfilePicker::kNoBirth), true);
    // Stored without waiting for the reply. Closing the keyboard again with the same text then
    // sends nothing.
    profile_->set("today", text);
}

// ---------------------------------------------------------------- Gender and birthday

void MyProfileView::openProfileEditView()
{
    // Removes an editor that is still open, so there is at most one. This also enables the page's
    // touches, which is why they are disabled at the end.
    closeProfileEditView();
    auto editor = make<ProfileEditView>();
    editor->show(profile_);
    uiManager()->addUIChild(editor, ProfileEditView::kTag, ProfileEditView::kTag);
    uiManager()->setViewMode(ViewMode::kProfileEdit);
    editor_ = editor;
    setMenuTouch(false);
}

void MyProfileView::closeProfileEditView()
{
    discard(editor_);
    editor_.reset();
    setMenuTouch(true);
}

void MyProfileView::updateProfileData(const std::string& sex, const std::string& birth,
                                      const std::string& age)
{
    // The three values are taken over together or not at all.
    if (sex.empty() || birth.empty() || age.empty()) return;
    profile_->set("sex", sex);
    profile_->set("birth", birth);
    profile_->set("age", age);
}

void MyProfileView::updateProfile()
{
    // The editor has saved nothing when it was opened while the greeting was being sent.
    if (!editor_ || editor_->getUserSex().empty()) return;
    // The values are read before the window is closed, as the editor may be gone afterwards.
    showSex(editor_->getUserSex());
    showAge(editor_->getUserAge());
    uiManager()->closeProfileEditView();
}
