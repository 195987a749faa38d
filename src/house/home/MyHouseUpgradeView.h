#pragma once

#include "data/codes/Currency.h"
#include "engine/scene/Layer.h"
#include "ui/kit/TabBar.h"

class MapObj;
class TutorialArrow;

// The first tab of the house window. It compares the house with its next level, or lists the skins.
class MyHouseUpgradeView : public Layer {
public:
    bool init() override;
    void UpgrageSkin();  // opens the list of skins
    void levelChanged();

private:
    void selectSubTab(int tab);
    void SelectedSkin();
    void selected_upgrade_helper();

    // `x` counts on the panel's picture, which is stretched to the screen's width
    Spot onPanel(float x, float down) const;
    void addHouse(const MapObj& house, int level, bool next);
    bool addRequirements(const MapObj& next, int level);  // returns whether all requirements are met
    void addPayButton(Currency currency, int price, bool allowed);
    void addCaution();

    void askToUpgrade(Currency currency, int price);
    void DoUpgradeMyHouse(Currency currency);

    Weak<TabBar> tabs_;
    Weak<Node> page_, warning_;
    Weak<TutorialArrow> arrow_;
    float stretch_ = 1;
    bool changesSize_ = false;
};
