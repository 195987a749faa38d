#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

class CashPanel;
class EcoPanel;
class ExpPanel;
class GoldPanel;
class HudGain;
class MapObj;
class MenuObj;
class ModeMenu;
class MyTownMenu;
class MyTownRightMenu;
class ObjectMenuPanel;
class QuestMenuView;
class SocialPanel;
class TillhavenObject;
class TownEditMode;
class TownInstallMode;
class TownMenu;
class TownPlaceMode;
class TownSowMode;
class WeeklyQuestMenu;

// The HUD of the player's own town. It owns the plates, menus and mode bars, and passes the values that they
// show on to them. Positions are in design units.
class TownMenuLayer : public Layer {
public:
    TownMenuLayer();
    ~TownMenuLayer() override;
    bool init() override;
    virtual void initMenuLayer();  // builds every block anew, outside the screen
    void resetMenu();              // removes all blocks from the layer
    void resetTownmenu();          // rebuilds the bottom menu and the tool box, which differ in the tutorial
    void resetEditMenu();

    // --- Showing
    virtual void showMenu();
    virtual void hideMenu();
    void showQuestMenu();  // shows everything but the plates at the top
    void hideQuestMenu();
    void weeklyQuestMenuShow();
    void showToolBoxMode(bool open);
    bool backKey();  // leaves the mode or closes the menu that is open; false when there is none
    virtual void setMenuEnable(bool on);
    virtual void updateQuestMenu();
    void reloadAnimation();
    void myTownMenuReloadAnimation();

    // --- Modes. The bar of a mode replaces everything else
    void setMoveMode(bool on);
    void setSowMode(bool on, MapObj* seed);
    // Rebuilds the bar of the menu's mode, so that it is above the menu.
    virtual void reorderMode(ObjectMenuPanel* menu);
    void tileModeSelect(bool on);
    void reorderMenuChild(Node* block, int z) { reorderChild(block, z); }

    // --- Values
    virtual void setGoldInfo(int gold);
    virtual void setCashInfo(int cash);
    virtual void setSocialPointInfo(int hearts);
    virtual void setEcoInfo(int used, float usedShare);
    virtual void setLevelDigit(int level);
    virtual void setLevelRatio(float ratio);
    virtual void setTodayCount(int visits);
    virtual void setAvatarUrl(const std::string& url);
    void setUnionMember(bool member);
    Point getSocialPanelPosition() const;
    Point getSocialPos() const;  // the position within the hearts' block
    Point getGoldPanelPosition() const;
    Point getCashPanelPosition() const;
    Point getInvenPos() const;

    // --- Badges and buttons
    void setGuestBookBadge(bool shown);
    void setMsgCenterBadge(int count);
    void setWeeklyQuestBadge(bool shown);
    void setWeeklyQuestCheckbox(bool checked);
    void refreshTrainBadge();
    virtual void updateTrainQuestState();
    void refreshSaleMenu();
    void refreshMarketMenu();
    virtual void refreshCooking();
    void tapJoyBtnRefresh();
    virtual void invenShakeAniStart();

    // --- Tooltips
    virtual bool menuInfoSelected();                     // closes all tooltips; false when none was open
    bool toolTipBoxTouch(Point) const { return false; }  // tooltips leave all touches to the town
    void closeExpTooltip();
    void closeEcoTooltip();
    void closeSocialTooltip();
    void closeGoldTooltip();
    void closeCashTooltip();
    void showEcoInfoView();
    void showEcoNotice(int change);

    // --- Gains, shown beside their panels. Of each currency only the newest gain stays.
    void showNewExpInfoPanel(int amount);
    void showNewGoldInfoPanel(int amount, bool earned);
    void showNewHeartInfoPanel(int amount);
    void showNewCashInfoPanel(int amount);
    void showHarvestInfoPanel(int productId, int count);
    void showHarvestInfoPanel(TillhavenObject* object);

    // --- The tutorial's arrows
    void showArrow();  // points at the experience bar
    void hideArrow();
    void hideEcoArrow();
    void showShopArrow();
    void showSowArrow();

    // --- Only used by the HUD of a friend's town
    virtual void makeFriendMenu() {}
    virtual void setBuddyName(const std::string&) {}
    virtual void setToday(const std::string& /*greeting*/) {}
    virtual void setUnionMember(int64_t /*expiry*/) {}
    virtual void setFarmStayBadge(int) {}
    virtual void setFarmStayCouponBadge(int) {}
    virtual void refreshCoupleTown() {}
    virtual void refreshMarketCount() {}
    virtual void stopAnimation() {}

protected:
    // Creates a block and replaces the one in `slot`.
    template <class Block, class Slot, class... Args>
    void build(Ref<Slot>& slot, int z, int tag, Args... args)
    {
        if (slot) slot->getMenu()->removeFromParent();
        slot = make<Block>(args...);
        addChild(slot->getMenu(), z, tag);
    }
    static void forAll(std::initializer_list<MenuObj*> blocks, void (MenuObj::*operation)());
    static bool closeInfoOf(std::initializer_list<MenuObj*> blocks);

private:
    void buildPlates();
    template <class Bar>
    void rebuildOnTop(Ref<Bar>& bar);
    void forPlates(void (MenuObj::*operation)());
    void showMenus(bool shown);
    void showEverything(bool shown);
    ModeMenu* barOfMode() const;  // null while the player only looks at the town
    void showGain(Weak<HudGain>& newest, Ref<HudGain> gain, Point at, int amount, bool earned = true);
    Point gainPlace(Point atHome) const;
    void addHarvestInfo(Ref<Node> info);

    Ref<ExpPanel> level_;
    Ref<EcoPanel> eco_;
    Ref<SocialPanel> hearts_;
    Ref<GoldPanel> gold_;
    Ref<CashPanel> cash_;
    Ref<TownMenu> bottom_;
    Ref<MyTownMenu> toolBox_;
    Ref<MyTownRightMenu> right_;
    Ref<WeeklyQuestMenu> weekly_;
    Ref<QuestMenuView> quests_;

    Ref<TownSowMode> sowBar_;
    Ref<TownEditMode> editBar_;
    Ref<TownPlaceMode> placeBar_;
    Ref<TownInstallMode> installBar_;
    Ref<ModeMenu> sceneryEditBar_, sceneryInstallBar_, houseBar_;
    Weak<Node> storeAllMenu_;

    Weak<HudGain> expGain_, goldGain_, heartGain_, cashGain_;
};
