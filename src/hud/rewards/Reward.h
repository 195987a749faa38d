#pragma once

#include "data/Prelude.h"

class MapObj;

// What the player was given, as every source of rewards describes it in a dictionary.
struct Reward {
    explicit Reward(const Dictionary* fields = nullptr);

    bool isKnownKind() const;
    bool isFromFriend() const { return !pictureUrl.empty() || !nickname.empty(); }
    // Unless the caller has done so, gold, cash and hearts that friends left are paid when the player
    // confirms, and all else when it is announced.
    void creditOnOpening();
    void creditOnClosing() const;

    Ref<Sprite> makePicture() const;  // null for an unknown kind or object
    std::string title() const;
    std::string subtitle() const;
    std::string countText() const;  // empty when the picture goes without one
    Ref<MapObj> record() const;     // null when the id names none

    std::string kind, place, pictureUrl, nickname;
    int objectId = 0, count = 0, friends = 0, villagers = 0, invited = 0;
    bool dailyBonus = false, isPaid = false;
};

namespace RewardKind {
inline constexpr std::string_view kProduct = "P", kObject = "E", kCoupon = "U";
}

// Shows the card of a reward, which credits it unless the caller has.
void announceReward(std::string_view kind, const std::string& objectId, const std::string& count,
                    bool isPaid = false);
