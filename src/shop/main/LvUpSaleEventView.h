#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// The offer after a new level, shown by the guide.
class LvUpSaleEventView : public Layer {
public:
    static Ref<LvUpSaleEventView> node() { return make<LvUpSaleEventView>(); }
    void show() { NOT_BUILT(); }
    void closeLvUpSaleView() { NOT_BUILT(); }
};
