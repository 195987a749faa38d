#include "villager/album/VillagerAlbumView.h"

#include <cmath>

#include "data/codes/ShopCodes.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "ui/kit/TabBar.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"
#include "villager/album/VillagerItem.h"
#include "villager/rules/VillagerManager.h"

namespace {

constexpr float kGap = 8;
constexpr int kGridZ = 5, kGridPriority = -5;

Tab tabAt(float x, VALBUM_TAB_TYPE tab)
{
    return {format("MyHouse_Villager_SubMenu_Tab_%02d@2x.png", tab),
            format("MyHouse_Villager_SubMenu_Tab_%02d_On@2x.png", tab),
            {x, 460},
            tab};
}

int metState(const Ref<Dictionary>& definition)
{
    return villagerManager()->isVillagerAlbum(definition->text("id"));
}

}  // namespace

// ---------------------------------------------------------------- The album

bool VillagerAlbumView::init()
{
    setContentSize(UINode::getRealWinsize());
    definitions_ = dataManager()->getVillagerInfoList();
    tabs_ = addTabs(
        this, this, {tabAt(0, AlbumTab::kAll), tabAt(96, AlbumTab::kMet), tabAt(244, AlbumTab::kUnmet)},
        &VillagerAlbumView::DoOnSelectedTabButton, uiManager()->getSelectedVillagerAlbumTabType());
    Ref<Array> records = dataManager()->getVillagerData();
    addLabel(
        place(this, "albumList_count_bg@2x.png", fromBottomRight(20, 455), Anchor::kTopRight),
        localeText("0196", callIf(records.get(), &Array::count), callIf(definitions_.get(), &Array::count)),
        {7, 7}, {.size = 22, .width = 120, .align = Align::Centre}, Anchor::kBottomLeft);
    tableReLoad();
    return true;
}

void VillagerAlbumView::DoOnSelectedTabButton(int tab)
{
    if (gameManager()->isTutorial()) return tabs_->choose(uiManager()->getSelectedVillagerAlbumTabType());
    uiManager()->setScrollingShopItemID(-1);
    uiManager()->setSelectedVillagerAlbumTabType(tab);
    tableReLoad();
}

void VillagerAlbumView::tableReLoad()
{
    if (auto old = table_.hold()) old->closeTableView();
    auto table = make<VillagerAlbumTableViewController>();
    table->initWithLayers(this, definitions_, uiManager()->getSelectedVillagerAlbumTabType());
    table_ = table;
}

// ---------------------------------------------------------------- Its grid

void VillagerAlbumTableViewController::initWithLayers(Node* album, const Array* definitions,
                                                      VALBUM_TAB_TYPE tab)
{
    tab_ = tab;
    auto shown = all<Dictionary>(definitions);
    std::erase_if(shown, [tab](auto& definition) {
        return tab == (metState(definition) == MetState::kUnmet ? AlbumTab::kMet : AlbumTab::kUnmet);
    });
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
        addCell(item, getScrollWidth() * float(i / 2), i);
        item->setPositionY(-getScrollHeight() * float(i % 2));
    }
    countCells();

    float left = dataManager()->getScrollBarPosition(ScrollMemory::kAlbum, index()).offset;
    setPositionX(std::clamp(left, std::min(spare(), 0.0f), 0.0f));
    setScrollPoz({0, 14});
    DoInitScrollPosition();
}

void VillagerAlbumTableViewController::countCells()
{
    setTotalScreens(int(cells().size()));
    setContentLength(getScrollWidth() * float(columns()));
}

float VillagerAlbumTableViewController::barLength() const { return viewLength() * 3 / float(columns()); }

void VillagerAlbumTableViewController::draw()
{
    ScrollingList::draw();
    float way = std::abs(spare());
    dataManager()->setScrollBarPosition(ScrollMemory::kAlbum, {position(), way > 0 ? position() / way : 0},
                                        index());
}

void VillagerAlbumTableViewController::closeTableView()
{
    removeScrollBar();
    removeFromParent();
}
