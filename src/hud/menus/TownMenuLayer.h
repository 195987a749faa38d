#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

class MapObj;
class TillhavenObject;

// The bars, badges and menus of the player's own town.
class TownMenuLayer : public Layer {
public:
    virtual void setMenuEnable(bool /*on*/) { NOT_BUILT(); }
    virtual void setMoveMode(bool /*on*/) { NOT_BUILT(); }
    virtual void setSowMode(bool /*on*/, MapObj* /*seed*/) { NOT_BUILT(); }
    virtual void menuInfoSelected() { NOT_BUILT(); }
    virtual void initMenuLayer() { NOT_BUILT(); }
    virtual void showMenu() { NOT_BUILT(); }
    virtual void reorderMode(class ObjectMenuPanel* /*opened*/) { NOT_BUILT(); }
    virtual void hideMenu() { NOT_BUILT(); }
    virtual void showQuestMenu() { NOT_BUILT(); }
    virtual void hideQuestMenu() { NOT_BUILT(); }
    virtual void makeFriendMenu() { NOT_BUILT(); }
    virtual void updateQuestMenu() { NOT_BUILT(); }
    virtual void weeklyQuestMenuShow() { NOT_BUILT(); }
    virtual void resetTownmenu() { NOT_BUILT(); }
    virtual void resetEditMenu() { NOT_BUILT(); }
    virtual void tileModeSelect(bool /*on*/) { NOT_BUILT(); }
    virtual void showToolBoxMode(bool /*open*/) { NOT_BUILT(); }
    virtual void stopAnimation() {}
    // --- Values
    virtual void setGoldInfo(int /*gold*/) { NOT_BUILT(); }
    virtual void setCashInfo(int /*cash*/) { NOT_BUILT(); }
    virtual void setSocialPointInfo(int /*hearts*/) { NOT_BUILT(); }
    virtual void setEcoInfo(int /*points*/, float /*ratio*/) { NOT_BUILT(); }
    virtual void setLevelDigit(int /*level*/) { NOT_BUILT(); }
    virtual void setLevelRatio(float /*ratio*/) { NOT_BUILT(); }
    virtual void setTodayCount(int /*visits*/) { NOT_BUILT(); }
    virtual void setBuddyName(const std::string& /*name*/) { NOT_BUILT(); }
    virtual void setToday(const std::string& /*greeting*/) { NOT_BUILT(); }
    virtual void setAvatarUrl(const std::string& /*url*/) { NOT_BUILT(); }
    virtual void setUnionMember(int64_t /*expiry*/) { NOT_BUILT(); }
    virtual void setUnionMember(bool /*shown*/) { NOT_BUILT(); }
    virtual void refreshCoupleTown() {}
    virtual Point getSocialPanelPosition() const
    {
        NOT_BUILT();
        return {};
    }
    virtual Point getGoldPanelPosition() const
    {
        NOT_BUILT();
        return {};
    }
    virtual Point getCashPanelPosition() const
    {
        NOT_BUILT();
        return {};
    }
    virtual Point getInvenPos() const
    {
        NOT_BUILT();
        return {};
    }
    // --- Badges and buttons
    virtual void setGuestBookBadge(bool /*shown*/) { NOT_BUILT(); }
    virtual void setMsgCenterBadge(int /*count*/) { NOT_BUILT(); }
    virtual void setFarmStayBadge(int /*count*/) { NOT_BUILT(); }
    virtual void setFarmStayCouponBadge(int /*count*/) { NOT_BUILT(); }
    virtual void setWeeklyQuestBadge(bool /*shown*/) { NOT_BUILT(); }
    virtual void setWeeklyQuestCheckbox(bool /*checked*/) { NOT_BUILT(); }
    virtual void refreshTrainBadge() { NOT_BUILT(); }
    virtual void updateTrainQuestState() { NOT_BUILT(); }
    virtual void refreshSaleMenu() { NOT_BUILT(); }
    virtual void refreshMarketCount() { NOT_BUILT(); }
    virtual void refreshMarketMenu() { NOT_BUILT(); }
    virtual void refreshCooking() { NOT_BUILT(); }
    virtual void tapJoyBtnRefresh() { NOT_BUILT(); }
    virtual void invenShakeAniStart() { NOT_BUILT(); }
    // --- Tooltips, gains and arrows
    virtual bool toolTipBoxTouch(Point /*at*/)
    {
        NOT_BUILT();
        return {};
    }
    virtual void closeEcoTooltip() { NOT_BUILT(); }
    virtual void closeExpTooltip() { NOT_BUILT(); }
    virtual void closeSocialTooltip() { NOT_BUILT(); }
    virtual void closeGoldTooltip() { NOT_BUILT(); }
    virtual void closeCashTooltip() { NOT_BUILT(); }
    virtual void showEcoInfoView() { NOT_BUILT(); }
    virtual void showEcoNotice(int /*difference*/) { NOT_BUILT(); }
    virtual void showNewExpInfoPanel(int /*amount*/) { NOT_BUILT(); }
    virtual void showNewGoldInfoPanel(int /*amount*/, bool) { NOT_BUILT(); }
    virtual void showNewHeartInfoPanel(int /*amount*/) { NOT_BUILT(); }
    virtual void showNewCashInfoPanel(int /*amount*/) { NOT_BUILT(); }
    virtual void showHarvestInfoPanel(int /*productId*/, int /*count*/) { NOT_BUILT(); }
    virtual void showHarvestInfoPanel(TillhavenObject* /*object*/) { NOT_BUILT(); }
    virtual void showArrow() { NOT_BUILT(); }
    virtual void hideArrow() { NOT_BUILT(); }
    virtual void hideEcoArrow() { NOT_BUILT(); }
    virtual void showShopArrow() { NOT_BUILT(); }
    virtual void showSowArrow() { NOT_BUILT(); }
};
