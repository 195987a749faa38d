#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

class kdsUpdateScrollView;

// The wardrobe: all outfits of one villager, beside its info window.
class VillagerClothView : public Layer {
public:
    using Layer::init;
    bool init(const std::string& villager);
    void reloadView();  // keeps the scroll position

private:
    std::string villager_;
    Weak<Node> background_;
    Weak<kdsUpdateScrollView> list_;
};
