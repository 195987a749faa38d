#pragma once

#include "hud/menus/TownMenuLayer.h"

class FriendFarmStayPanel;
class FriendLvPanel;
class FriendTodayPanel;
class FTownMenu;

// The HUD of a friend's town, and of the neighbour whose town comes with the game.
class FTownMenuLayer : public TownMenuLayer {
public:
    FTownMenuLayer();
    ~FTownMenuLayer() override;
    void initMenuLayer() override;
    void showMenu() override;
    void hideMenu() override;
    void setMenuEnable(bool on) override;
    bool menuInfoSelected() override;
    void stopAnimation() override;

    void setLevelDigit(int level) override;
    void setBuddyName(const std::string& name) override;
    void setToday(const std::string& greeting) override;
    void setTodayCount(int visits) override;
    void setAvatarUrl(const std::string& url) override;
    using TownMenuLayer::setUnionMember;
    void setUnionMember(int64_t expiry) override;
    void setFarmStayBadge(int count) override;
    void setFarmStayCouponBadge(int count) override;
    void makeFriendMenu() override;
    void refreshCoupleTown() override;
    void refreshMarketCount() override;
    void invenShakeAniStart() override;

    // A visitor has no quest list and changes nothing in the town.
    void updateQuestMenu() override {}
    void reorderMode(ObjectMenuPanel*) override {}

private:
    void forBlocks(void (MenuObj::*operation)());

    Ref<FriendLvPanel> owner_;
    Ref<FriendTodayPanel> greeting_;
    Ref<FTownMenu> strip_;
    Ref<FriendFarmStayPanel> farmStay_;
    Ref<MenuObj> guestBook_, giftShop_;
};
