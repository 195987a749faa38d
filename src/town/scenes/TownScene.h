#pragma once

#include "data/Prelude.h"
#include "engine/input/WindowStack.h"
#include "engine/scene/Layer.h"

class MapObj;
class TownBackgroundLayer;
class TownFieldLayer;
class TownMenuLayer;
class TownPanelLayer;
class TownTileLayer;
class UiLayer;

// The town on the screen: a stack of six layers, created anew whenever a town is loaded.
class TownScene : public Layer, public engine::WindowStack {
public:
    TownScene();
    ~TownScene() override;
    bool init() override;
    void keyBackClicked() override;

    void initTownLayers();
    void setFriendTown();  // replaces the HUD of the player's town with that of a friend's town
    void showBars(Ref<TownMenuLayer> bars);
    TownBackgroundLayer* getBgLayer() const { return background_.get(); }
    TownTileLayer* getTileLayer() const { return tiles_.get(); }
    TownFieldLayer* getFdLayer() const { return field_.get(); }
    TownPanelLayer* getPnLayer() const { return panels_.get(); }
    TownMenuLayer* getMnLayer() const { return hud_.get(); }
    UiLayer* getUiLayer() const { return ui_.get(); }

    // --- Passed on to the bars
    void setGoldInfo(int gold);
    void setCashInfo(int cash);
    void setSocialPointInfo(int hearts);
    void setEcoInfo(int points, float ratio);
    void setLevelDigit(int level);
    void setLevelRatio(float ratio);
    void setTodayCount(int visits);
    void setBuddyName(const std::string& name);
    void setToday(const std::string& greeting);
    void setAvatarUrl(const std::string& url);
    void setUnionMember(int64_t expiry);
    void setUnionMember(bool shown);
    void tapJoyBtnRefresh();
    void weeklyQuestMenuShow();
    void refreshCookbutton();
    void refreshCoupleTown();
    void refreshMarketMenu();
    void stopAnimation();
    Point getSocialPanelPosition() const;
    Point getGoldPanelPosition() const;
    Point getCashPanelPosition() const;

    // --- Passed on to the field
    void setFlatMode(bool flat);
    void showVillager();
    void removeVillager();
    void async_resetSocialPanels();  // takes effect in the next frame
    void resetSocialPanels();
    void showMenu();
    void showMultiTownMenu();
    void hideMultiTownMenu();
    void setMultiTownMenu(Point left, Point right, float scale);

    void setMoveMode(bool on);
    void setSowMode(bool on, MapObj* seed);
    void showAlertView() {}

private:
    void showEditing(bool on);

    Weak<TownBackgroundLayer> background_;
    Weak<TownTileLayer> tiles_;
    Weak<TownFieldLayer> field_;
    Weak<TownPanelLayer> panels_;
    Weak<TownMenuLayer> hud_;
    Weak<UiLayer> ui_;
};
