#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

class TabBar;
class VillagerAlbumTableViewController;

// The second tab of the player's house, with the cards of all villagers.
class VillagerAlbumView : public Layer {
public:
    bool init() override;
    void tableReLoad();

private:
    void DoOnSelectedTabButton(int tab);

    Ref<Array> definitions_;
    Weak<TabBar> tabs_;
    Weak<VillagerAlbumTableViewController> table_;
};
