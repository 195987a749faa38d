/*
 * A card in the album's list: initWithInfo must run before the card can be tapped, because tapped
 * passes on the definition stored there.
 */
#pragma once

#include "ui/lists/ScrollItem.h"

// A villager's card in the album.
class VillagerItem : public ScrollItem {
public:
    static constexpr const char* kBackground = "albumList_item_bg_Get@2x.png";

    void initWithInfo(Dictionary* definition, bool on);
    bool ccTouchBegan(Touch* touch) override;

private:
    void tapped() override;
    void addMarks(const std::string& id, bool met, bool on);

    Ref<Dictionary> definition_;
};

using VillagerAllItem = VillagerItem;
