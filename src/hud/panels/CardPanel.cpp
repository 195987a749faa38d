/*
 * Gives the cards over town objects their common parts: picture and photo, hit test, closing
 * animation, and the level or couple label of a friend. addCard stores the object, and popAway
 * fetches it again to call the given method on it after the parts have faded. Once closing_ is
 * set, the card takes no more hits and ignores a second close.
 */
#include "hud/panels/CardPanel.h"

#include "data/store/DataManager.h"
#include "town/objects/TillhavenObject.h"
#include "ui/parts/Avatar.h"
#include "ui/screens/UIManager.h"

namespace {

bool inFriendTown() { return uiManager()->getMenuMode() == MenuMode::kFriendTown; }

// At home the partner's id stands in the couple data. In a friend's town the owner's partner can
// only be the player, so the town must be the player's couple town and the id the player's own.
// Without couple data the answer is false.
bool isOwnersPartner(const std::string& userId)
{
    const Dictionary* couple = dataManager()->getCoupleData();
    if (!couple || !couple->has("fuid")) return false;
    if (!inFriendTown()) return couple->text("fuid") == userId;
    return dataManager()->isMyCoupleTown(dataManager()->getFriendSeq()) &&
           dataManager()->getUserID() == userId;
}

}  // namespace

bool CardPanel::isHit(Point inWorld) const { return !closing_ && isVisible() && covers(card_, inWorld); }

void CardPanel::addCard(TillhavenObject* object, const std::string& picture, Point at, Point anchor, int z)
{
    constexpr int kCardTag = 1;
    setEObj(object);
    card_ = place(this, pictureOrBlank(picture), at, anchor, z);
    card_->setTag(kCardTag);
}

void CardPanel::addPhoto(const std::string& url, Point at, Point anchor)
{
    photo_ = addFriendPhoto(this, url, at, anchor);
}

void CardPanel::popAway(void (TillhavenObject::*drop)())
{
    constexpr float kTime = 0.2f;
    if (std::exchange(closing_, true)) return;
    for (auto& part : getChildren()) {
        part->runAction(scaleBy(kTime, 1.3f));
        fadeOutAll(part, kTime);
    }
    // The wait equals the fade time, so the object drops the panel only after the fade. Without an
    // object the parts still fade, but nothing is called.
    if (auto* object = getEObj()) runAction(sequence({delay(kTime), call({object, drop})}));
}

void CardPanel::popAwayAtHome(void (TillhavenObject::*drop)())
{
    if (!inFriendTown()) popAway(drop);
}

Sprite* addFriendPhoto(Node* parent, const std::string& url, Spot at, Point anchor)
{
    Avatar* photo = addAvatar(parent, "", {98, 98}, at, anchor);
    photo->loadAny(url);
    return photo;
}

void addCornerIcon(Node* card, const std::string& picture, float fromBottom)
{
    place(card, picture, fromBottomRight(10, fromBottom), Anchor::kBottomRight, 2);
}

void addFriendLevel(Node* card, int level, float aboveMiddle, Color caption)
{
    addOutlinedLabel(card, "Lv.", fromMiddle(-32, aboveMiddle), {.color = caption}, Anchor::kTopLeft, 5);
    addOutlinedLabel(card, std::to_string(level), fromMiddle(0, aboveMiddle), {}, Anchor::kTopLeft, 5);
}

void addFriendRank(Node* card, const std::string& userId, int level, float aboveMiddle)
{
    if (isOwnersPartner(userId))
        place(card, "friendsProfile_labelCouple@2x.png", fromTop(-4, -14), Anchor::kTopLeft, 6);
    else
        addFriendLevel(card, level, aboveMiddle, {255, 255, 142});
}
