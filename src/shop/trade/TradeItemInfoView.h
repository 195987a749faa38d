#pragma once

#include "ui/kit/ModalView.h"

class MapObj;

// The window of one trade offer: the reward, the objects and the price that the player must give, and the
// trade button.
class TradeItemInfoView : public ModalView {
public:
    TradeItemInfoView();
    ~TradeItemInfoView() override;
    bool init(Dictionary* offer, MapObj* reward, Array* wanted);  // each record contains its amount

private:
    void addItem(const MapObj* item, size_t column);
    void makeCost();
    void refreshAmount();
    void addAmount(const MapObj* wanted, size_t column);
    void opengrdient();
    void closeDetail();

    void startTrade();
    void checkSellLevel();
    void commitTrade();

    Ref<Dictionary> offer_;
    Ref<MapObj> reward_;
    std::vector<Ref<MapObj>> wanted_;
    Weak<Node> amounts_, detail_;
    bool awaitsReply_ = false;
};
