/*
 * Stands in for the town's menu, so that a test can read from plain fields what the game reports
 * to the bars.
 */
#pragma once

#include "hud/menus/TownMenuLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"

// A menu layer that records the latest value of each bar.
class Bars : public TownMenuLayer {
public:
    // Call this with the town on the screen, because the layer is handed to the current town
    // scene. Values reported before that are not recorded.
    static Ref<Bars> shown()
    {
        auto bars = make<Bars>();
        uiManager()->getTownScene()->showBars(bars);
        return bars;
    }

    // -1 means that nothing has been reported yet, which keeps a reported 0 distinguishable.
    int gold = -1, cash = -1, hearts = -1, eco = -1, level = -1, visits = -1;
    float ecoRatio = -1, levelRatio = -1;
    // These count calls, as the two refreshes carry no value.
    int cookingRefreshed = 0, trainRefreshed = 0;

private:
    void setGoldInfo(int value) override { gold = value; }
    void setCashInfo(int value) override { cash = value; }
    void setSocialPointInfo(int value) override { hearts = value; }
    void setEcoInfo(int points, float ratio) override
    {
        eco = points;
        ecoRatio = ratio;
    }
    void setLevelDigit(int value) override { level = value; }
    void setLevelRatio(float ratio) override { levelRatio = ratio; }
    void setTodayCount(int value) override { visits = value; }
    void refreshCooking() override { ++cookingRefreshed; }
    void updateTrainQuestState() override { ++trainRefreshed; }
};
