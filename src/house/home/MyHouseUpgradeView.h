#pragma once

#include "data/codes/Currency.h"
#include "engine/scene/Layer.h"
#include "ui/kit/TabBar.h"

class MapObj;
class TutorialArrow;

// The house's first tab: its next level beside the present one, or the list of its skins.
class MyHouseUpgradeView : public Layer {
public:
    bool init() override;
    void UpgrageSkin();  // shows the skins

private:
    void selectSubTab(int tab);
    void SelectedSkin();
    void selected_upgrade_helper();

    Spot onPanel(float x, float down) const;  // x counts on the picture, which is stretched to the screen
    void addHouse(const MapObj& house, int level, bool next);
    bool addRequirements(const MapObj& next, int level);  // whether they are met
    void addPayButton(Currency currency, int price, bool allowed);
    void addCaution();

    void askToUpgrade(Currency currency, int price);
    void DoUpgradeMyHouse(Currency currency);

    Weak<TabBar> tabs_;
    Weak<Node> page_;
    Weak<TutorialArrow> arrow_;
    float stretch_ = 1;
    bool changesSize_ = false;
};
