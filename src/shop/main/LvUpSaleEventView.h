#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// The offer that follows a new level, for a short time. The guide's dialogue shows it.
class LvUpSaleEventView : public Layer {
public:
    static Ref<LvUpSaleEventView> node() { return make<LvUpSaleEventView>(); }
    bool init() override;
    void show();
    void closeLvUpSaleView();  // as its close button does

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
