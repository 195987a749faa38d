#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// The day's present, shown by the guide.
class DailyBonusView : public Layer {
public:
    static Ref<DailyBonusView> node() { return make<DailyBonusView>(); }
    void show() { NOT_BUILT(); }
    static void dailyCloseView() { NOT_BUILT(); }
};
