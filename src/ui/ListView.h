#pragma once

#include "ui/ScrollingList.h"

// The box through which a list is seen. Screens size and place it, then fill it with initWithLayers.
class ListView : public Layer {
public:
    bool init() override { return true; }
    void visit() override;

protected:
    void show(Ref<ScrollingList> list);  // in place of the one before
    ScrollingList* list() const { return list_.get(); }

private:
    Ref<ScrollingList> list_;
};
