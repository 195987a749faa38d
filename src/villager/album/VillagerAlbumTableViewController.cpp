/*
 * Lays out the villager cards of one album tab in a list that scrolls sideways. initWithLayers
 * filters and sorts the definitions, adds the cells and then restores the tab's saved offset. draw
 * saves the offset again each time, so a new list for the same tab starts where the last one
 * stood.
 */
#include "villager/album/VillagerAlbumTableViewController.h"

#include "data/codes/ShopCodes.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "ui/kit/Kit.h"
#include "villager/album/VillagerItem.h"
#include "villager/rules/VillagerManager.h"

namespace {

constexpr float kGap = 8;
constexpr int kGridZ = 5, kGridPriority = -5;

int metState(const Ref<Dictionary>& definition)
{
    return villagerManager()->isVillagerAlbum(definition->text("id"));
}

}  // namespace

void VillagerAlbumTableViewController::initWithLayers(Node* album, const Array* definitions,
                                                      VALBUM_TAB_TYPE tab)
{
    tab_ = tab;
    if (gameManager()->isTutorial()) rows_ = 1;
    auto shown = all<Dictionary>(definitions);
    // The met tab drops unmet villagers and the unmet tab drops the others. kAll equals neither
    // value, so it drops nothing.
    std::erase_if(shown, [tab](auto& definition) {
        return tab == (metState(definition) == MetState::kUnmet ? AlbumTab::kMet : AlbumTab::kUnmet);
    });
    // Villagers with the same index keep their order from the definitions.
    std::ranges::stable_sort(shown, {}, [](auto& definition) { return definition->integer("index"); });

    album->addChild(this, kGridZ);
    begin(album, E_SCROLL_DIR::Horizontal, true, kGridPriority);
    Size card = pictureSize(VillagerItem::kBackground);
    setScrollWidth(card.width + kGap);
    setScrollHeight(card.height + kGap);
    setContentSize({viewLength(), 2 * (getScrollHeight() + 15)});
    setFollowsAtOnce(true);
    for (int i = 0; i < int(shown.size()); ++i) {
        auto item = make<VillagerAllItem>();
        item->initWithInfo(shown[size_t(i)], metState(shown[size_t(i)]) == MetState::kOn);
        // Cells fill a column downwards before the next begins: with two rows, cell 5 is in column
        // 2, row 1, both counted from 0.
        addCell(item, getScrollWidth() * float(i / rows_), i);
        item->setPositionY(-getScrollHeight() * float(i % rows_));
    }
    countCells();

    float left = dataManager()->getScrollBarPosition(ScrollMemory::kAlbum, index()).offset;
    // The list may be shorter than when the offset was saved, so the offset is limited to the
    // present range. The inner min keeps the lower bound at or below 0, as std::clamp requires.
    setPositionX(std::clamp(left, std::min(spare(), 0.0f), 0.0f));
    setScrollPoz({0, 14});
    DoInitScrollPosition();
}

void VillagerAlbumTableViewController::countCells()
{
    // Must come first, because columns() divides this total by the rows.
    setTotalScreens(int(cells().size()));
    setContentLength(getScrollWidth() * float(columns()));
}

// Twelve columns give a bar a quarter as long as the view.
float VillagerAlbumTableViewController::barLength() const { return viewLength() * 3 / float(columns()); }

void VillagerAlbumTableViewController::draw()
{
    ScrollingList::draw();
    float way = std::abs(spare());
    // The second value is the scrolled share: position −50 with 200 to spare gives −0.25. A list
    // with nothing to spare stores 0 instead of dividing by zero.
    dataManager()->setScrollBarPosition(ScrollMemory::kAlbum, {position(), way > 0 ? position() / way : 0},
                                        index());
}

void VillagerAlbumTableViewController::closeTableView()
{
    // The bar goes first, since leaving the parent may destroy this list.
    removeScrollBar();
    removeFromParent();
}
