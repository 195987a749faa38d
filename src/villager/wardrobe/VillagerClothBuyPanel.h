#pragma once

#include "ui/kit/CelebrationView.h"

class VilClothData;

// Celebrates a new outfit, and offers to put it on at once.
class VillagerClothBuyPanel : public CelebrationView {
public:
    bool init() override { return ModalView::init("getClothes_bg@2x.png"); }
    void setClothData(const VilClothData* cloth);
    void InAnimation();
    void OutAnimation();

private:
    void doMenuWearCloth(const std::string& villager, const std::string& cloth);
    void closePanel();
};
