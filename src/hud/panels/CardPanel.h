#pragma once

#include "hud/panels/THStatePanel.h"
#include "ui/kit/Kit.h"

// A card or balloon over an object. It can be tapped until it starts to close.
class CardPanel : public THStatePanel {
public:
    bool isHit(Point inWorld) const override;
    bool mayStandAside() const override { return true; }

protected:
    void addCard(TillhavenObject* object, const std::string& picture, Point at, Point anchor, int z);
    // The photo shows through the card's window.
    void addPhoto(const std::string& url, Point at, Point anchor);

    // Card and photo grow and fade, then `drop` makes the object release the panel.
    void popAway(void (TillhavenObject::*drop)());
    // Does nothing in a friend's town, where the card stays.
    void popAwayAtHome(void (TillhavenObject::*drop)());

    Ref<Sprite> card_, photo_;
    bool closing_ = false;
};

// --- The parts of a friend's photo card

Sprite* addFriendPhoto(Node* parent, const std::string& url, Spot at, Point anchor);
void addCornerIcon(Node* card, const std::string& picture, float fromBottom);
void addFriendLevel(Node* card, int level, float aboveMiddle, Color caption);
// Adds the friend's level, or the couple label when the friend is the partner of the town's owner.
void addFriendRank(Node* card, const std::string& userId, int level, float aboveMiddle);
