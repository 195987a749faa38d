#pragma once

#include "ui/lists/ScrollItem.h"

// The card of a recommended player. A tap opens the player's own card.
class SocialFriendsRecommendItem : public ScrollItem {
public:
    using ScrollItem::setIteminfo;
    bool setIteminfo(Dictionary* player) override;
    int getBGContentSize(E_SCROLL_DIR) override { return static_cast<int>(getContentSize().width) + 7; }

private:
    void tapped() override;
    void addPicture(const Dictionary* player);

    std::string userId_;
};

// Such cards in columns of two. It doesn't scroll: what lies beyond its size is cut off.
class SocialFriendsRecommendView : public Layer {
public:
    using Layer::init;
    bool init(const Array* players, Size size);

    void visit() override;
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;
    void ccTouchCancelled(Touch* touch) override;

private:
    std::vector<Ref<SocialFriendsRecommendItem>> cards_;
};
