#pragma once

#include "data/Prelude.h"
#include "engine/input/WindowStack.h"
#include "engine/scene/Layer.h"

class MapObj;
class QuickFinishIcon;
class TillhavenObject;
class Villager;

// The top layer of the town, in design units. It shows windows and the animations of gains.
class UiLayer : public Layer, public engine::WindowStack {
public:
    bool init() override;
    void hideLayer(bool shown) { setVisible(shown); }
    void removeAlertView();

    // --- An amount that rises above an object, or above the middle of the screen if the object is null
    void showGoldInfoPanel(TillhavenObject* object, int amount);
    void showCashInfoPanel(TillhavenObject* object, int amount);
    void showHeartInfoPanel(TillhavenObject* object, int amount);
    void showQuickEffectAni(TillhavenObject* object, int amount, PRODUCT_TYPE currency);
    void showRevivalEffectAni(TillhavenObject* object);

    // --- An icon that flies to the matching place in the HUD
    void showTakeItemIcon(TillhavenObject* object);
    void showTakeItemIcon(Villager* villager, MapObj* item);
    void showTakeGoodItemIcon(TillhavenObject* object, int amount);
    void showTakeExpIcon(Villager* villager, int amount, int icons);
    void showTakeExpObjectIcon(TillhavenObject* object, int amount);
    void showTakeHeartIcon(Villager* villager, int amount, int icons);
    void showTakeHeartObjectIcon(TillhavenObject* object, int amount);
    void showTakeGoldIcon(Villager* villager, int amount, int icons);
    void showTakeGoldObjectIcon(TillhavenObject* object, int amount);
    void showTakeCashObjectIcon(TillhavenObject* object, int amount);

private:
    Weak<QuickFinishIcon> quickFinish_;
};
