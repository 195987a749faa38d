#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// One of the objects that a villager wants to see in the town: its price, its requirements, and the button
// that leads to the shop. The layer's origin is its top left corner.
class VObjectItem : public Layer {
public:
    static constexpr float kWidth = 192;

    using Layer::init;
    // `number` counts from 1, and selects an entry of the data that VillagerInfoView::appearObjectItem wrote.
    bool init(const Dictionary* cellData, int number);
    void setGoEnabled(bool enabled);

private:
    void setObjectInfo(const Dictionary* cellData, int number);
    void addMarks(const Dictionary* cellData, int number);
    void doOnSelect();

    int objectId_ = 0, objectType_ = 0;
    Weak<MenuItem> go_;
};
