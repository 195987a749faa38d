#pragma once

#include "data/Prelude.h"

class MapObj;

// A reward, read from the dictionary with which every source of rewards describes it.
struct Reward {
    explicit Reward(const Dictionary* fields = nullptr);

    bool isKnownKind() const;
    bool isFromFriend() const { return !pictureUrl.empty() || !nickname.empty(); }
    // If the caller hasn't credited the reward yet (`isPaid`), gold, cash and hearts from friends are
    // credited when the player confirms the card, and everything else when the card opens.
    void creditOnOpening();
    void creditOnClosing() const;
    // The card says where the reward lies now. There, no filter or tab that the player left hides it.
    void uncover() const;

    Ref<Sprite> makePicture() const;  // null for an unknown kind or object
    std::string title() const;
    std::string subtitle() const;
    std::string countText() const;  // empty for a picture without a count
    Ref<MapObj> record() const;     // null when no object has the id

    std::string kind, place, pictureUrl, nickname;
    int objectId = 0, count = 0, friends = 0, villagers = 0, invited = 0;
    bool dailyBonus = false, isPaid = false;
};

namespace RewardKind {
inline constexpr std::string_view kProduct = "P", kObject = "E", kCoupon = "U";
}

// Shows the card of a reward. The card credits the reward unless `isPaid` is true.
void announceReward(std::string_view kind, const std::string& objectId, const std::string& count,
                    bool isPaid = false);
