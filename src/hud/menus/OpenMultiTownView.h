#pragma once

#include "ui/kit/ModalView.h"

class MapObj;

// Offers the towns that can be bought beside the first one. They can only be bought in order, and each needs
// a certain level.
class OpenMultiTownView : public ModalView {
public:
    OpenMultiTownView();
    ~OpenMultiTownView() override;
    bool init() override;

private:
    void addCard(int position);
    void makeBuyButton(int position, Currency currency, float x);
    void onTownChosen(int position, Currency currency);
    void DisableBuyPrevious(const MapObj& town);
    void DoBuy(const MapObj& town, Currency currency);

    std::vector<Ref<MapObj>> towns_;
};
