/*
 * Shows the owner of the visited town at the top of the screen, and adds a block for the couple
 * when this is the partner's town. The constructor builds the parts without data, and the setters
 * fill them in afterwards. refreshCoupletownInfo discards its block and builds it again, so it can
 * be repeated when the couple's data changes. In a neighbour's town the picture is fixed, and
 * pressing the panel does nothing.
 */
#include "hud/visit/FriendLvPanel.h"

#include "data/codes/SocialCodes.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "hud/bars/CountLabel.h"
#include "hud/visit/Visit.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TimeTexts.h"
#include "ui/parts/Avatar.h"
#include "ui/parts/PlayerInfo.h"

namespace {

constexpr const char* kUnionMark = "gnv_friendsLv_vip@2x.png";
constexpr int kCoupleTag = 432, kCoupleTimeTag = 348;

}  // namespace

FriendLvPanel::FriendLvPanel()
{
    addPlate(this, {"gnv_friendsLv_bg@2x.png", fromTop(0, 0), &FriendLvPanel::OnSelected}, When::Idle);
    count_ = CountLabel::add(plate_, {{260, 44}, 80, {38, 66, 176}, Anchor::kTopRight, 24});
    name_ = addOutlinedLabel(plate_, "", {110, 86}, {.width = 220, .height = 24});

    float top = screen().height;
    avatar_ = addAvatar(getMenu(), "", {76, 76}, {12, top}, Anchor::kTopLeft, 10);
    if (inNeighbourTown())
        avatar_->setTexture(callIf(picture("social_thumb_npc@2x.png").get(), &Sprite::getTexture));
    unionMark_ = place(getMenu(), kUnionMark, {0, top}, Anchor::kTopLeft, 50);
    place(getMenu(), "gnv_101_iconHome@2x.png", {85, top - 93}, Anchor::kBottom, 100);
    // An expiry of 0 keeps the mark hidden until the real one is set.
    setUnionMember(0);
    refreshCoupletownInfo();
}

void FriendLvPanel::setNickName(const std::string& name) { callIf(name_, &OutlinedLabel::setString, name); }
void FriendLvPanel::setUnionMember(int64_t expiry)
{
    // The mark is hidden from the very second of expiry: at server time 1000, an expiry of 1001
    // shows it and 1000 doesn't. The time is compared just on this call, so the mark doesn't
    // vanish by itself later.
    callIf(unionMark_, &Node::setVisible, expiry > 0 && serverSeconds() < expiry);
}

void FriendLvPanel::setAvatarUrl(const std::string& url)
{
    // An empty address keeps the picture that is already there.
    if (!inNeighbourTown() && !url.empty()) avatar_->loadAny(url);
}

void FriendLvPanel::OnSelected()
{
    if (!inNeighbourTown()) openOwnersProfile(ProfileTab::kProfile);
}

// ---------------------------------------------------------------- The couple

void FriendLvPanel::refreshCoupletownInfo()
{
    auto* data = dataManager();
    // Comes before the checks, so that a couple whose time has run out loses its block.
    discard(couple_);
    Dictionary* couple = data->getCoupleData();
    if (!couple || !data->isMyCoupleTown(data->getFUID()) || couple->integer64("expireTm") <= serverSeconds())
        return;

    Node* block = place(plate_, "gnv_friendsCouple_bg@2x.png", {256, 2}, Anchor::kBottomLeft, -1);
    if (!block) return;
    couple_ = block;
    block->setTag(kCoupleTag);
    addAvatar(block, data->getUserPic(), {78, 78}, fromTop(319, 0));
    if (data->unionMember()) place(block, kUnionMark, fromTop(308, 0));
    for (auto [count, x] :
         {std::pair(data->getCoupleFarmStayCnt(), 242.0f), std::pair(data->getCoupleHeartCnt(), 294.0f)})
        callIf(CountLabel::add(block, {fromTop(x, 56), 22, kWhite, Anchor::kTop}), &CountLabel::setCount,
               count);
    addCoupleTime(block, {260, 70}, 400, Anchor::kMiddle)->setTag(kCoupleTimeTag);
}
