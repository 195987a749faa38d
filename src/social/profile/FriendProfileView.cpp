/*
 * Fills the common profile page with what belongs to another player: level, favourite star,
 * greeting and the buttons that change the relation. initWithData() stores the profile before it
 * builds the page, and the later methods read it from profile_. The favourite state lives in that
 * record, the star and the toggle, which showFavorite() keeps in step.
 */
#include "social/profile/FriendProfileView.h"

#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "data/store/UpdateConfig.h"
#include "engine/core/CallIf.h"
#include "social/guestbook/MyGuestBookSubView.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/TimeTexts.h"
#include "ui/parts/MainPhoto.h"
#include "ui/parts/PlayerInfo.h"
#include "ui/screens/UIManager.h"

namespace {
constexpr int kAskToDelete = 100, kAskToBlock = 101;
}

void FriendProfileView::initWithData(Dictionary* profile, const std::string& userId, PROFILE_TAB_TYPE tab,
                                     int secrets)
{
    keep(profile);
    // Set before build(), because guestBookMade() reads the count to fill the badge.
    setSecretCnt(secrets);
    build({.title = "diary_titleFriend@2x.png",
           .facesKey = "friendsInfo",
           .strip = {326, -20, -324, 140},
           .stripTag = 303,
           .facesX = {.icon = 324, .caption = 360, .shade = 325, .empty = 310},
           .captionWidth = 180,
           .contentDelay = 0.1f,
           .isOwn = false},
          userId, tab);
    mainPhoto_->loadChosen(profile_->array("pics"));
    // The frame appears while the end time of the town's user grade is still ahead of the server's
    // clock.
    if (dataManager()->getTownUserGradeEnd() > serverSeconds()) addClubFrame(frame_, 2);
    star_ = place(frame_.get(), pictureOrBlank("diary_addFavo@2x.png"), fromTop(4, 4), Anchor::kTopLeft, 3);
    // The star is created in either state, so showFavorite() only has to show or hide it.
    star_->setVisible(profile_->boolean("isFavorite"));
    showAge(ageOf(profile_));
    addLevel();
}

void FriendProfileView::addLevel()
{
    const std::string level = levelOf(profile_);
    // The level is aligned to the right, so the "Lv" picture moves left for longer numbers: x 128
    // for level 9 and 116 for level 10.
    place(frame_, "C_StatusIcon_Lv@2x.png", {toInt(level) < 10 ? 128.f : 116.f, 7}, Anchor::kBottomLeft);
    addOutlinedLabel(frame_, level, {188, 10}, {22, 80, Align::Right}, Anchor::kBottomRight);
}

void FriendProfileView::fillContent(Node* content)
{
    Node* balloon = place(content, todayBalloon("diary_profile_todayMent@2x.png"), kTodayBalloon);
    addCutLabel(balloon, profile_->text("today"), 6, kTodayText, {26, todayWidth() - 60});

    // The left edge of the second column. It is the 8 points before the delete button, the
    // button's width and a gap of 8; a width of 150 gives 166.
    const float second = pictureSize("diary_profile_btnDel_D@2x.png").width + 16;
    addButtons(content, this,
               {{"diary_profile_btnDel", {8, 8}, &FriendProfileView::deleteFriend, Anchor::kBottomLeft},
                {"diary_profile_btnGuestbook", {second, 230}, &FriendProfileView::onWrite}});
    favorite_ = addToggle(content, this,
                          {"diary_profile_btnFavoOn",
                           "diary_profile_btnFavoOff",
                           {8, 230},
                           &FriendProfileView::setFavorite,
                           profile_->boolean("isFavorite")});
    if (UpdateConfig::getFRIENDS_BLOCK())
        addButton(content, this,
                  {"diary_profile_btnBlock", {second, 8}, &FriendProfileView::onBlock, Anchor::kBottomLeft});
}

Ref<Node> FriendProfileView::emptySlot(int) { return picture("diary_profile_nonePhoto@2x.png"); }

void FriendProfileView::requestFaces(int page) { socialManager()->friendMoreFriend(owner_, page); }

void FriendProfileView::updateSecretWriteBadge(int count)
{
    callIf(guestBook_.get(), &MyGuestBookSubView::updateSecretBadge, count);
}

void FriendProfileView::stopImageDownload() { callIf(mainPhoto_.get(), &MainPhoto::abandon); }

// ---------------------------------------------------------------- Buttons

void FriendProfileView::doCloseButton() { uiManager()->closeFriendProfileView(); }

void FriendProfileView::showFavorite(bool on)
{
    profile_->set("isFavorite", on ? "Y" : "N");
    star_->setVisible(on);
    // fillContent() makes the toggle and it is held weakly, so it may not exist here. Index 0 is
    // the "on" picture.
    if (favorite_) favorite_->setSelectedIndex(on ? 0 : 1);
}

// Shows the new state at once, without waiting for the server. The handler passed with the request
// puts the opposite state back.
void FriendProfileView::setFavorite(bool on)
{
    // Must precede the request, because the flag that is sent is read from the profile.
    showFavorite(on);
    auto mark = make<Dictionary>();
    mark->set("fuid", owner_);
    mark->set("flag", profile_->text("isFavorite"));
    auto marks = make<Array>();
    marks->add(mark);
    socialManager()->requestSetFavorite(marks, {this, [this, on] { showFavorite(!on); }});
}

// The reply to deleting or blocking closes this page and returns to the player's own town.
void FriendProfileView::deleteFriend()
{
    // The id is copied into the handler, so the answer doesn't depend on this page still being
    // open.
    THAlertView::ask(
        localeText(Text::kRemoveThis), [id = owner_] { socialManager()->delFriend(id); }, kAskToDelete);
}

void FriendProfileView::onBlock() { askToBlock(owner_, profile_, kAskToBlock); }
