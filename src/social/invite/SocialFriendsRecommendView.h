#pragma once

#include "ui/lists/ScrollItem.h"

// A recommended player in the invite window. A tap opens that player's profile card.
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

// Shows recommended players in columns of two. The view doesn't scroll, and columns beyond its size are cut
// off.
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
