#pragma once

#include "data/Prelude.h"
#include "ui/kit/ModalView.h"

class VObjectItem;

// The dimmed screen and the panel behind the villager info.
class VillagerInfoViewBody : public Layer {
public:
    bool init() override;
};

// One villager: its picture between two pages, its profile and what it wants to see in the town.
class VillagerInfoView : public BlockingLayer {
public:
    using Layer::init;
    bool init(Dictionary* definition);
    void DoReloadView();  // after a change of clothes

private:
    void addPlate(bool grey);
    void DoAlbumProfile();
    void addConditions();
    void addHint(const char* key);
    void DoSetInfoView(bool on);
    void addClothesButton();
    void showPicture(bool grey);
    void setBuffDesc();

    void showObjectPanel(bool conditions);
    void turnPage(bool toConditions);
    void DoShowList() { turnPage(false); }
    void DoShowProfile() { turnPage(true); }
    void DoOnOff();
    void DoCloseButton();

    std::string id_;
    bool on_ = false, wasOn_ = false, sliding_ = false;
    Weak<Node> pages_, plate_, picture_, profile_, balloon_, buff_, checkMark_, profileButton_,
        conditionsButton_;
    std::vector<Weak<VObjectItem>> conditions_;
};
