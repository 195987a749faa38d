/*
 * Shows the card of another player, with a photo, details, counters and the actions that fit the
 * relationship. init creates the empty panel; setData stores the profile and the id, fills the
 * panel and slides it in. The buttons work from these two stored values. Visiting, sending a
 * friend request and closing all end in doClose, which slides the card out before UIManager
 * removes it.
 */
#include "social/friends/FriendInfoView.h"

#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "data/store/UpdateConfig.h"
#include "game/flow/GameManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/TimeTexts.h"
#include "ui/parts/MainPhoto.h"
#include "ui/parts/PlayerInfo.h"
#include "ui/screens/UIManager.h"

namespace {
constexpr Size kPhoto{202, 202};
constexpr float kMargin = 20;
constexpr int kAskToAddBlocked = 555, kAskToBlock = 1000000;
}  // namespace

bool FriendInfoView::init() { return ModalView::init("quickProfile_bg@2x.png"); }

void FriendInfoView::setData(Dictionary* profile, const std::string& userId)
{
    // A missing profile becomes an empty one, so the code below can read its fields without
    // checking for null. The copy keeps the card independent of the caller's record.
    profile_ = profile ? profile->copy() : make<Dictionary>();
    userId_ = userId;
    // The button itself is silent because doClose already makes the click.
    addButton(panel(), this,
              {.name = "C_btnClose",
               .at = fromTopRight(4, 4),
               .call = &FriendInfoView::doClose,
               .anchor = Anchor::kTopRight,
               .sound = kSilent},
              100);
    // The photo's frame comes first, as the level, age, sex and nickname are placed on it.
    addDetails(addPhoto());
    addProfileCounters(panel(), profile_, {kMargin, kMargin}, {.right = 188, .today = 14, .firstRow = 52});
    addCutLabel(panel(), profile_->text("today"), 7, fromTop(kMargin + kPhoto.width + 62, 36), {26, 250});
    // The actions start at 202 + 38 = 240, to the right of the photo, which ends at 20 + 202 =
    // 222.
    addActions(kPhoto.width + 38);
    slideIn(Side::Below);
}

void FriendInfoView::show() { uiManager()->addUIChild(this, 100); }

Node* FriendInfoView::addPhoto()
{
    auto photo = make<MainPhoto>();
    photo_ = photo;
    auto* frame = place(panel(), make<Thumbnail>(kPhoto, "diary_item_upMyphoto@2x.png", photo),
                        fromTop(kMargin, kMargin));
    photo->loadChosen(profile_->array("pics"));
    // The club frame appears only while the end time lies ahead of the server's clock. A profile
    // without that time gets none.
    if (profile_->integer64("grade_end") > serverSeconds()) addClubFrame(frame);
    addLanguageBubble(panel(), profile_->text("lang"), fromTop(30, 152));
    return frame;
}

void FriendInfoView::addDetails(Node* frame)
{
    const std::string level = levelOf(profile_);
    addAge(frame, ageOf(profile_));
    place(frame, "C_StatusIcon_Lv@2x.png", {112, 6}, Anchor::kBottomLeft);
    addOutlinedLabel(frame, formatText(" %s ", level), {130, 8}, {22, 80, Align::Centre},
                     Anchor::kBottomLeft);
    place(frame, sexIcon(profile_->view("sex")), {0, -6});
    addNickname(frame, profile_, -26, -13);
}

// The upper place offers a visit to friends and a friend request to others. The lower place
// depends on the configuration and the relationship.
void FriendInfoView::addActions(float x)
{
    const Spot upper = fromTop(x, 240), lower = fromTop(x, 404);
    const bool isFriend = profile_->boolean("isFriend");
    if (isFriend)
        addButton(panel(), this, {"quickProfile_btnVisit", upper, &FriendInfoView::visitFriend});
    else
        addButton(panel(), this, {"quickProfile_btnAdd", upper, &FriendInfoView::addFriend});

    auto warn = [&](const char* key, LabelStyle style) {
        place(panel(), "quickProfile_iconAlert@2x.png", lower);
        addLabel(panel(), localeText(key), fromTop(x + 50, 404), style);
    };
    // While blocking is switched off, the lower place holds a hint, which differs for friends and
    // others. While it is on, friendship no longer matters: a blocked player gets the red notice
    // and anyone else the block button.
    if (!UpdateConfig::getFRIENDS_BLOCK() && isFriend)
        addLabel(panel(), localeText(Text::kDropBy), lower, {22, 300});
    else if (!UpdateConfig::getFRIENDS_BLOCK())
        warn(Text::kBefriendToVisit, {22, 250});
    else if (profile_->boolean("blocking"))
        warn(Text::kPlayerIsBlocked, {22, 240, Align::Centre, Ink::kRed});
    else
        addButton(panel(), this, {"quickProfile_btnBlock", lower, &FriendInfoView::blockFriend});
}

// ---------------------------------------------------------------- Buttons

void FriendInfoView::visitFriend()
{
    // The open market and profile windows are closed and the menu changes to the friend's town
    // before that town is shown. The card goes last.
    auto* screens = uiManager();
    screens->closeMarketView();
    screens->closeMakketOnlyVisitFrnTown();
    dataManager()->setFriendSeq(userId_);
    screens->setMenuMode(MenuMode::kFriendTown);
    screens->closeMyProfileView();
    screens->closeFriendProfileView();
    gameManager()->showFriendTown(userId_);
    doClose();
}

void FriendInfoView::addFriend()
{
    const int limit = dataManager()->getMaxFrnCount();
    // The first obstacle that applies decides. A full friends list ends the attempt, a player
    // blocked by this one needs a confirmation, and one who has blocked this player brings only a
    // notice. Without an obstacle the request goes out directly.
    if (!dataManager()->canHaveMoreFriend()) {
        doClose();
        gameManager()->showAddFriendError();
    } else if (profile_->boolean("blocking")) {
        THAlertView::ask(localeText(Text::kBefriendBlockedPlayer, limit),
                         {this, &FriendInfoView::sendFriendRequest}, kAskToAddBlocked);
    } else if (profile_->boolean("blockMe")) {
        THAlertView::notify(localeText(Text::kBlockedByPlayer, limit));
    } else {
        sendFriendRequest();
    }
}

// Runs either directly from addFriend or after the OK to befriending a blocked player.
void FriendInfoView::sendFriendRequest()
{
    socialManager()->addFriend(userId_, profile_->text("nick"));
    doClose();
}

// The reply to the request closes the card.
void FriendInfoView::blockFriend() { askToBlock(userId_, profile_, kAskToBlock); }

void FriendInfoView::doClose()
{
    click();
    // UIManager's closing function is handed to slideOut as a callback, so the card stays in place
    // while it moves.
    slideOut(
        Side::Below, [] { uiManager()->closeFriendInfoView(); }, kSlide, easeIn);
}

void FriendInfoView::stopImageDownload()
{
    // There is no photo until setData has run.
    if (photo_) photo_->abandon();
}
