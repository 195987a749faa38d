/*
 * Shows the album page: three tabs, the cards of the chosen tab and, outside the tutorial, how
 * many villagers have been met. UIManager keeps the chosen tab, and both init and tableReLoad read
 * it there. A change of tab must therefore be stored before the list is rebuilt.
 */
#include "villager/album/VillagerAlbumView.h"

#include <cmath>

#include "data/codes/ShopCodes.h"
#include "data/codes/texts/General.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "house/home/MyHouseView.h"
#include "ui/kit/TabBar.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"
#include "villager/album/VillagerAlbumTableViewController.h"
#include "villager/rules/VillagerManager.h"

namespace {

// The tab's value also completes the name: 2 gives MyHouse_Villager_SubMenu_Tab_02.
Tab tabAt(float x, VALBUM_TAB_TYPE tab)
{
    return houseSubTab(formatText("MyHouse_Villager_SubMenu_Tab_%02d", tab), x, tab);
}

}  // namespace

bool VillagerAlbumView::init()
{
    setContentSize(UINode::getRealWinsize());
    definitions_ = dataManager()->getVillagerInfoList();
    tabs_ = addTabs(
        this, this, {tabAt(0, AlbumTab::kAll), tabAt(96, AlbumTab::kMet), tabAt(244, AlbumTab::kUnmet)},
        &VillagerAlbumView::DoOnSelectedTabButton, uiManager()->getSelectedVillagerAlbumTabType());
    tableReLoad();
    if (gameManager()->isTutorial()) return true;  // an arrow takes the place of the count
    // Any state but kUnmet counts as met. The list filters by the same test, so this number
    // matches the cards on the met tab.
    const auto met = std::ranges::count_if(all<Dictionary>(definitions_), [](auto& villager) {
        return villagerManager()->isVillagerAlbum(villager->text("id")) != MetState::kUnmet;
    });
    addLabel(place(this, "albumList_count_bg@2x.png", fromBottomRight(20, 455), Anchor::kTopRight),
             localeText(Text::kCountOfTotal, met, callIf(definitions_.get(), &Array::count)), {7, 7},
             {.size = 22, .width = 120, .align = Align::Centre}, Anchor::kBottomLeft);
    return true;
}

void VillagerAlbumView::DoOnSelectedTabButton(int tab)
{
    // The tutorial allows no change of tab, so the bar is set back to the stored one and the list
    // stays as it is.
    if (gameManager()->isTutorial()) return tabs_->choose(uiManager()->getSelectedVillagerAlbumTabType());
    uiManager()->setScrollingShopItemID(kNoItem);
    uiManager()->setSelectedVillagerAlbumTabType(tab);
    tableReLoad();
}

void VillagerAlbumView::tableReLoad()
{
    // The old list is closed first, together with its scroll bar, so that two lists never overlap.
    // On the first call there is none.
    if (auto old = table_.hold()) old->closeTableView();
    auto table = make<VillagerAlbumTableViewController>();
    table->initWithLayers(this, definitions_, uiManager()->getSelectedVillagerAlbumTabType());
    table_ = table;
}
