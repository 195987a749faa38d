#pragma once

#include "ui/kit/ModalView.h"

class MapObj;

// The player chooses how many units of a stored object are mixed into the landmark, and sees the points and
// the price.
class LandMarkUpgradeDetailView : public ModalView {
public:
    LandMarkUpgradeDetailView();
    ~LandMarkUpgradeDetailView() override;
    bool init() override { return true; }
    void DoInitialWith(MapObj* material);
    int64_t mixGold(int count) const;

private:
    void addMaterial();
    void addTotals();
    void addControls();

    void setCount(int count);
    void sliderMoved();
    void step(int units);
    void doSell();
    void doNotSell();
    void mix();

    Ref<MapObj> material_;
    int held_ = 0, count_ = 1;
    Weak<Label> countLabel_, pointsLabel_, priceLabel_;
    Weak<Slider> slider_;
    Weak<Node> mixButton_, notEnoughButton_;
};
