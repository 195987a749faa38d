#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

class MapObj;

// Shows what the player has just earned. Coins fly to the gold display, then the view removes itself.
//
//     InventorySellObjectInfoView::addOverWindow(record, gold, start)->doInitial();
class InventorySellObjectInfoView : public Layer {
public:
    static Ref<InventorySellObjectInfoView> node() { return make<InventorySellObjectInfoView>(); }
    // For a single sale in a window that hides the HUD: the gains slide down from the top on plates.
    static Ref<InventorySellObjectInfoView> addOverWindow(const MapObj* record, int gold, Point start,
                                                          int exp = 0);
    void initWithMapObject(const MapObj* record, int count, int gold, Point start, int exp);
    // true: plates with the gains slide down from the top. false: the HUD shows the gains itself.
    void setPanelGoldAni(bool on) { showsPlates_ = on; }

    void doInitial();              // shows gold
    void doCropInitial();          // shows gold, and the goods that were sold
    void doCookCompleteInitial();  // shows gold and experience

private:
    void fly(const std::string& picture, Point control, Point target, float seconds, Call<> landed = {});
    void goldLanded();
    void expLanded();
    void showPlate(const std::string& picture, float x, int amount);

    int objectId_ = 0, count_ = 0, gold_ = 0, exp_ = 0;
    Point start_, goldTarget_;
    bool showsPlates_ = false;
    std::vector<Ref<Node>> flying_;
};
