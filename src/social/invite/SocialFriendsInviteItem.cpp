/*
 * Gives each side of an invite row the mark or button that suits its person and carries out the
 * tap. An invite or a wake-up is first confirmed in askToInvite, which passes the row along with
 * the request. setInviteOk then finds the person by platform id, updates the stored lists and
 * replaces the button with a mark.
 */
#include "social/invite/SocialFriendsInviteItem.h"

#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "game/flow/GameManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"

namespace {
constexpr const char *kInvitedMark = "invite_item_invite@2x.png", *kWokenMark = "invite_item_waked@2x.png";
constexpr int kWakeTags = 1000;  // added to the tag of the invite button
}  // namespace

void SocialFriendsInviteItem::showControl(Side side)
{
    // The side must have a record, as it is read without a check.
    const Dictionary* person = record(side);
    const bool sleeps = person->boolean("sleep");
    // The order decides: a reward hides a block, and a block hides the buttons. A sleeping person
    // who uses the app gets the wake button, not the add button.
    if (person->boolean("reward"))
        plate(side)->showMark(sleeps ? kWokenMark : kInvitedMark);
    else if (person->boolean("isBlock"))
        plate(side)->showMark("inviteKakao_btnReject@2x.png", PlayerPlate::kButtonPlace);
    else if (!sleeps && person->boolean("isUseApp"))
        showAddButton(side);
    else
        showInviteButton(side);
}

void SocialFriendsInviteItem::showInviteButton(Side side)
{
    if (!record(side)) return;
    const bool sleeps = record(side)->boolean("sleep");
    // The offset keeps the two kinds apart: an invite tag of 7 becomes 1007 for a wake-up.
    const int tag = buttonTag(side) + (sleeps ? kWakeTags : 0);
    plate(side)->showButton(sleeps ? "inviteKakao_btnWake" : "inviteKakao_btnInvite", tag,
                            {this, [=, this] { askToInvite(side, tag); }});
}

void SocialFriendsInviteItem::showAddButton(Side side)
{
    if (!record(side)) return;
    plate(side)->showButton("inviteKakao_btnAdd", kNoTag, {this, [=, this] { AddButton(side); }});
}

void SocialFriendsInviteItem::AddButton(Side side)
{
    // At the friend limit the player sees an error, no request is sent and the button stays.
    if (!dataManager()->canHaveMoreFriend()) return gameManager()->showAddFriendError();
    socialManager()->addKakaoFriend(record(side)->text("uID"), record(side)->text("uName"));
    // Shown at once, without waiting for a result, which also takes the place of the button.
    plate(side)->showMark("invite_item_added@2x.png");
}

// The callback holds a reference to the row, as the list may be rebuilt before the player answers.
void SocialFriendsInviteItem::askToInvite(Side side, int tag)
{
    auto invite = [row = Ref<SocialFriendsInviteItem>(this), person = record(side)] {
        if (!person->has("uID")) return;
        if (person->boolean("sleep"))
            socialManager()->awakeSleepUserKakaoFriend(person->text("uID"), person->text("uName"), row);
        else
            gameManager()->inviteKakaoFriend(person->text("uID"), person->text("uName"), row);
    };
    THAlertView::ask(localeText(Text::kInviteFriend), invite, tag);
}

void SocialFriendsInviteItem::setInviteOk(const std::string& platformId)
{
    // An id that belongs to neither person leaves the row and the stored lists untouched.
    auto side = find("uID", platformId);
    if (!side) return;
    const std::string name = record(*side)->text("uName");
    if (record(*side)->boolean("sleep")) {
        gameManager()->awakeSleepKakaoFriend(platformId, name);
        // Keeps the stored list in step with the mark, so the person no longer counts as asleep
        // there.
        dataManager()->removeSleepUserKakaoFriend(platformId);
        plate(*side)->showMark(kWokenMark);
    } else {
        socialManager()->inviteKakaoFriend(platformId, name);
        dataManager()->addInvitedKakaoFriend(platformId);
        plate(*side)->showMark(kInvitedMark);
    }
}

bool SocialFriendsInviteItem::FindSelectedItem(Node* node, Node* item, int tag)
{
    // The check of the parent matters: without it, an item that has no parent would match a tag
    // that doesn't exist, as both sides would be null.
    return item && item->getParent() && item->getParent() == node->getChildByTag(tag);
}

bool SocialFriendsInviteItem::FindRemoveSelectedItem(Node* node, Node* item, int tag)
{
    // Has to be decided before the removal, after which the tag no longer leads to the item's
    // parent. The caller shouldn't rely on item afterwards, as it may be gone with its parent.
    const bool found = FindSelectedItem(node, item, tag);
    if (found) node->removeChildByTag(tag);
    return found;
}
