#pragma once

#include "data/Prelude.h"
#include "engine/Layer.h"

class MapObj;
class TillhavenObject;
class Villager;

// The top layer of the town: windows, and the gains that fly over it.
class UiLayer : public Layer {
public:
    bool init() override;
    void hideLayer(bool shown) { setVisible(shown); }
    void removeAlertView();
    void showGoldInfoPanel(TillhavenObject* /*object*/, int /*amount*/) { NOT_BUILT(); }
    void showCashInfoPanel(TillhavenObject* /*object*/, int /*amount*/) { NOT_BUILT(); }
    void showHeartInfoPanel(TillhavenObject* /*object*/, int /*amount*/) { NOT_BUILT(); }
    void showQuickEffectAni(TillhavenObject* /*object*/, int /*amount*/, PRODUCT_TYPE /*currency*/)
    {
        NOT_BUILT();
    }
    void showRevivalEffectAni(TillhavenObject* /*object*/) { NOT_BUILT(); }
    void showTakeItemIcon(TillhavenObject* /*object*/) { NOT_BUILT(); }
    void showTakeItemIcon(Villager* /*villager*/, MapObj* /*item*/) { NOT_BUILT(); }
    void showTakeGoodItemIcon(TillhavenObject* /*object*/, int /*amount*/) { NOT_BUILT(); }
    void showTakeExpIcon(Villager* /*villager*/, int /*amount*/, int /*icons*/) { NOT_BUILT(); }
    void showTakeExpObjectIcon(TillhavenObject* /*object*/, int /*amount*/) { NOT_BUILT(); }
    void showTakeHeartIcon(Villager* /*villager*/, int /*amount*/, int /*icons*/) { NOT_BUILT(); }
    void showTakeHeartObjectIcon(TillhavenObject* /*object*/, int /*amount*/) { NOT_BUILT(); }
    void showTakeGoldIcon(Villager* /*villager*/, int /*amount*/, int /*icons*/) { NOT_BUILT(); }
    void showTakeGoldObjectIcon(TillhavenObject* /*object*/, int /*amount*/) { NOT_BUILT(); }
    void showTakeCashObjectIcon(TillhavenObject* /*object*/, int /*amount*/) { NOT_BUILT(); }
};
