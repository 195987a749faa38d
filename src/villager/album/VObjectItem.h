#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// One of the things that a villager wants to see in the town: what it costs and asks for, and the way to
// where it is sold. Its origin is its top left corner.
class VObjectItem : public Layer {
public:
    static constexpr float kWidth = 192;

    using Layer::init;
    // Shows the entry with this number, counted from 1, of what VillagerInfoView::appearObjectItem wrote.
    bool init(const Dictionary* cellData, int number);
    void setGoEnabled(bool enabled);

private:
    void setObjectInfo(const Dictionary* cellData, int number);
    void doOnSelect();

    int objectId_ = 0, objectType_ = 0;
    Weak<MenuItem> go_;
};
