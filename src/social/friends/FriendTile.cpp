/*
 * Draws one player of the friends window and decides what a tap on the player does. The
 * constructor sorts the player into a kind, which then selects the pictures, the marks and the
 * action of a tap. Building starts with the picture and the frame, because the name plate, marks
 * and badges are attached to them or placed by them. The photo itself is loaded separately,
 * through the load methods. Taps lead to the player's card, a visit, a question about deleting or
 * the request for recommended friends, depending on the list, the kind and the edit mode.
 */
#include "social/friends/FriendTile.h"

#include "data/codes/SocialCodes.h"
#include "data/codes/texts/Players.h"
#include "data/records/social/FriendItem.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "data/util/Bounds.h"
#include "game/flow/GameManager.h"
#include "hud/visit/Visit.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/parts/Avatar.h"
#include "ui/parts/PlayerInfo.h"
#include "ui/screens/UIManager.h"

namespace {

struct Look {
    const char *picture, *plate;
    Color name;
    Point at = {8, 0};
};
constexpr Color kGreen{194, 226, 107}, kYellow{240, 215, 125}, kGrey{221, 221, 221};
constexpr const char *kPlainPlate = "friends_item_bgDef@2x.png", *kInvite = "friends_btnInvite_D@2x.png";

// Indexed by the tile's kind.
constexpr Look kLooks[] = {
    {"social_thumb_npc@2x.png", "friends_item_bgNpc@2x.png", kGreen},
    {kInvite, "friends_item_bgNpc@2x.png", kGreen, {6, 0}},
    {"friends_item_recomm_none@2x.png", "friends_item_bgRec@2x.png", kYellow, {10, 4}},
    {"friends_item_recomm_fin@2x.png", "friends_item_bgRec@2x.png", kYellow, {10, 4}},
    {kNoPhoto, "friends_item_bgRec@2x.png", kYellow},
    {kNoPhoto, kPlainPlate, kGrey},
};

// The frame covers the picture, and marks at 10 lie above the frame. Badges and the delete button
// are children of the frame, so their own z values count only inside it.
constexpr int kFrameZ = 5, kMarkZ = 10, kUpperFrameTag = 108, kLowerFrameTag = 109;
constexpr Spot kInFrame{4, 4}, kStatusPlace{-2, -2};

}  // namespace

// The kind is worked out once. A record that changes later, for example from recommended to
// friend, needs a new tile to look and react differently.
FriendTile::FriendTile(FriendItem* player, FriendList list, PairCell::Side side)
    : player_(player), list_(list), upper_(side == PairCell::kFirst), kind_(kindOfPlayer())
{}
FriendTile::~FriendTile() = default;

// The first match wins, so the order of the tests matters. A recommended player who is a friend
// already becomes RecommendedFriend and doesn't reach Player.
FriendTile::Kind FriendTile::kindOfPlayer() const
{
    if (player_->isZarer()) return Kind::Neighbour;
    if (player_->isInviteMode()) return Kind::Invite;
    if (player_->isNone()) return Kind::NoRecommendation;
    if (player_->isRecommend()) return player_->isFriend() ? Kind::RecommendedFriend : Kind::Recommended;
    return Kind::Player;
}

// ---------------------------------------------------------------- Look

bool FriendTile::init()
{
    // The picture comes first because the friend marks are placed by its parent, and the frame
    // comes before the plate because it holds the plate.
    addPicture();
    frame_ = place(this, pictureOrBlank("friends_item_up@2x.png"), {6, 0}, Anchor::kBottomLeft, kFrameZ);
    addNamePlate();
    if (list_ != FriendList::Strangers) addFriendMarks();
    if (player_->isUnionMember()) place(frame_, "friends_item_vip@2x.png", kInFrame, Anchor::kBottomLeft);
    if (list_ == FriendList::Strangers) {
        // The plus sign offers to add the player. Some of today's visitors are friends already.
        if (!dataManager()->isAddedFriend(player_->getFUid()))
            place(frame_, "friends_item_f_follower@2x.png", kStatusPlace, Anchor::kBottomLeft);
        return true;
    }
    // The two tiles of a column use different tags, so that their frames can be told apart.
    frame_->setTag(upper_ ? kUpperFrameTag : kLowerFrameTag);
    // The neighbour, the invite tile and the recommendations have no visit status and can't be
    // deleted, so they stop here.
    if (kind_ != Kind::Player) return true;
    addBadges();
    if (list_ == FriendList::Friends) addDeleteButton();
    return true;
}

void FriendTile::addPicture()
{
    const Look& look = kLooks[static_cast<size_t>(kind_)];
    picture_ = make<Avatar>(look.picture);
    place(this, make<Thumbnail>(picture_->getContentSize(), "", picture_), look.at, Anchor::kBottomLeft);
    // Only a recommended player who isn't a friend yet gets this button on the picture; it opens
    // the same card as a tap on the tile.
    if (kind_ == Kind::Recommended)
        addButton(this, this, {"friends_btnRecomm", look.at, &FriendTile::showCard, Anchor::kBottomLeft});
}

void FriendTile::addNamePlate()
{
    constexpr int kLongName = 9;
    const Look& look = kLooks[static_cast<size_t>(kind_)];
    const bool isFriend = list_ != FriendList::Strangers;
    // The couple plate needs the upper place, the couple flag on the record and loaded couple
    // data, as the counters below are read from that data.
    const bool isPartner = isFriend && upper_ && player_->isCouple() && dataManager()->getCoupleData();
    Ref<Sprite> chosen;
    // The partner's plate wins over the plate for a visited friend.
    if (isPartner)
        chosen = picture("friends_item_bgCouple@2x.png");
    else if (isFriend && kind_ == Kind::Player && player_->isVisit())
        chosen = picture("friends_item_bgVisit@2x.png");
    // Without a special plate, or if its picture can't be had, the plate of the kind is used.
    auto* plate = place(frame_, chosen ? chosen : pictureOrBlank(look.plate), {0, 15});

    const std::string& nick = player_->getFNick();
    const bool hangs = isFriend && upper_;
    // A name of 8 characters is set in size 16, one of 9 or more in size 14. On an upper friend
    // tile the name hangs from the plate's top, elsewhere it stands near the bottom.
    addCutLabel(plate, nick, 2, hangs ? Spot(Anchor::kTop, {0, -16}) : Spot(Anchor::kBottom, {0, 14}),
                {Utf8StringSize(nick) < kLongName ? 16.f : 14.f, 134, Align::Centre, look.name},
                hangs ? Anchor::kTop : Anchor::kMiddle);
    if (!isPartner) return;

    const LabelStyle count{22, 16, Align::Centre, kWhite};
    addLabel(plate, std::to_string(dataManager()->getCoupleFarmStayCnt()), fromTop(42, 110), count);
    addLabel(plate, std::to_string(dataManager()->getCoupleHeartCnt()), fromTop(100, 110), count);
    addCoupleTime(plate, {18, 63}, 100, Anchor::kTopLeft);
}

void FriendTile::addFriendMarks()
{
    Node* face = picture_->getParent();
    // Marks are children of the tile, not of the picture, so the place on the picture is added to
    // the position of the picture's parent.
    auto mark = [&](const char* name, Spot onPicture) {
        place(this, name, face->getPosition() + onPicture.on(face), Anchor::kTopLeft, kMarkZ);
    };
    if (kind_ == Kind::Neighbour) {
        mark("friends_item_vip@2x.png", fromTop(2, 4));
        if (!dataManager()->getUpdateNPCTown()) mark("friends_item_f_update@2x.png", fromTop(-4, -4));
    }
    if (kind_ == Kind::Invite && dataManager()->getInviteEventType())
        mark("friends_item_f_socialEvent@2x.png", fromTop(-4, -12));
    if (player_->isFavorite()) place(frame_, "friends_item_favorite@2x.png", kInFrame, Anchor::kBottomLeft);
    // The player whose id equals the current friend id is marked as the one being visited now.
    if (kind_ == Kind::Player && player_->getFUid() == dataManager()->getFriendSeq())
        place(frame_, "friends_item_now@2x.png", kInFrame, Anchor::kBottomLeft, 1);
}

void FriendTile::addBadges()
{
    constexpr int kBadgeZ = 2;
    // One badge at most is shown in this corner, and the first match wins: a friend not yet
    // visited shows that badge even if a heart is left.
    const char* status = !player_->isVisit()     ? "friends_item_f_notVisit@2x.png"
                         : player_->hasHeart()   ? "friends_item_f_heart@2x.png"
                         : player_->isFarmstay() ? "friends_item_f_help@2x.png"
                                                 : nullptr;
    if (status) place(frame_, status, kStatusPlace, Anchor::kBottomLeft, kBadgeZ);
    if (player_->isFPair())
        place(frame_, "friends_item_f_crossFriend@2x.png", fromBottomRight(-2, -2), Anchor::kBottomRight,
              kBadgeZ);
    if (dataManager()->isKakaoFriendNotCheckBlock(player_->getFKid()))
        place(frame_, "friends_item_f_kakao@2x.png", fromTop(4, 4), Anchor::kTopLeft, kBadgeZ);
    if (auto* bubble = addLanguageBubble(frame_, player_->getFLang(), {Anchor::kTop, {0, -98}}, Anchor::kTop))
        bubble->setZOrder(kBadgeZ);
}

// The delete button is only a picture. In edit mode a tap anywhere on the tile asks to delete the friend.
void FriendTile::addDeleteButton()
{
    deleteButton_ =
        place(frame_, "diary_guest_btnDel_D@2x.png", fromTopRight(-5, -5), Anchor::kTopRight, 100);
    // A tile built while edit mode is on shows its button at once.
    showDeleteButton(gameManager()->isEditMode());
}

// Does nothing on tiles that never got a button, such as the neighbour, the invite tile and tiles
// of other lists.
void FriendTile::showDeleteButton(bool shown)
{
    if (deleteButton_) deleteButton_->setVisible(shown);
}

void FriendTile::loadPicture()
{
    if (kind_ == Kind::Recommended)
        picture_->loadAny(player_->getFPic());
    else
        picture_->load(player_->getFPic());
}

void FriendTile::loadPictureThrough(THUM_IMAGE_TYPE queue) { picture_->load(player_->getFPic(), queue); }

// ---------------------------------------------------------------- Taps

Node* FriendTile::tapArea() const { return picture_; }

// Only the invite tile has a pressed look. If the picture can't be had, the old texture stays.
void FriendTile::showPressed(bool pressed)
{
    if (kind_ != Kind::Invite) return;
    if (auto look = picture(pressed ? "friends_btnInvite_P@2x.png" : kInvite))
        picture_->setTexture(look->getTexture());
}

void FriendTile::tapped()
{
    if (list_ == FriendList::Strangers) return showCard();
    click();
    switch (kind_) {
        // These tiles swallow the tap, as there is no one to add.
        case Kind::NoRecommendation:
        case Kind::RecommendedFriend:
            return;
        case Kind::Recommended:
            return showCard();
        case Kind::Invite:
            // In another view mode the tap on the invite tile is ignored.
            if (uiManager()->getViewMode() != ViewMode::kSocial) return;
            return socialManager()->getRecommendFriend();
        // Left are the neighbour and ordinary players. In edit mode a tap on the neighbour does
        // nothing, because askToDelete() turns him away.
        default:
            return gameManager()->isEditMode() ? askToDelete() : visitTown();
    }
}

void FriendTile::showCard()
{
    // The neighbour is made by the game and has no card to request.
    if (player_->getFUid() != kNpcNeighbourId) socialManager()->getFriendMiniProfile(player_->getFUid());
}

// The callback doesn't use this tile, as the list may be rebuilt while the question is open.
void FriendTile::askToDelete()
{
    if (player_->getFUid() == kNpcNeighbourId) return;
    THAlertView::ask(localeText(Text::kRemoveThis),
                     [id = player_->getFUid()] { socialManager()->delFriend(id); });
}

void FriendTile::visitTown() { doVisit(player_->getFUid()); }
