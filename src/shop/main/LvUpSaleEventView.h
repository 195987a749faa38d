#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// A special offer that appears for a short time after the player reaches a new level. The guide's dialogue
// opens it.
class LvUpSaleEventView : public Layer {
public:
    static Ref<LvUpSaleEventView> node() { return make<LvUpSaleEventView>(); }
    bool init() override;
    void show();
    void closeLvUpSaleView();  // what the close button does

private:
    void addTimeBox(Node* panel);
    void SaleTime();
    void doBuyButton();
    void doCloseButton();
    void buy();
    void leave();

    int productId_ = 0;
    int64_t end_ = 0;  // seconds of server time
    bool running_ = false;
    Weak<Node> timeBox_, countdown_;
};
