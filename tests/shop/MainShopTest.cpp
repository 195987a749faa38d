#include "Shopper.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Players.h"
#include "data/codes/texts/Shop.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "shop/main/ShopView.h"
#include "town/objects/TillhavenObject.h"

namespace {

// The catalogue's record of an object, which the next list will show
MapObj* listed(SHOP_TAB_TYPE tab, int id)
{
    Ref<Array> items = dataManager()->getShopItemList(tab);
    return items->at<MapObj>(indexOfObject(items, id));
}

TEST_F(Shopper, EveryShopListFillsARow)
{
    begin(1000);
    const std::pair<const char*, std::vector<Names>> kWays[] = {
        {kTrees, {{}}},
        {kHearts, {{}}},
        {kLand, {{}}},
        {kViews, {{}, {"Shop_Bg_SubMenu_02"}, {"Shop_Bg_SubMenu_03"}}},
        {kCash,
         {{},
          {"shop_cash_subMenu_02"},
          {"shop_cash_subMenu_03"},
          {"shop_cash_subMenu_04"},
          {"shop_cash_subMenu_05"}}},
        {kDecor, {{}, {"Shop_Object_SubMenu_01"}, {"Flower garden"}, {"Shop_Object_SubMenu_03"}}},
    };
    auto expectRow = [&](const Names& taps, int least = 4) {
        for (auto& what : taps) tap(what);
        ASSERT_TRUE(list());
        EXPECT_GE(list()->getChildrenCount(), least) << testing::PrintToString(taps);
    };
    openShop(kCrops);
    for (auto& [tab, ways] : kWays) {
        SCOPED_TRACE(tab);
        tap(tab);
        for (auto& taps : ways) expectRow(taps);
    }
    for (auto* type : {"Acces", "Tree", "Water", "Vehicle", "Road", "Wall", "Building", "Sky", "LandMark"})
        expectRow({"Shop_Object_btnType_D", formatText("editObj_invenAll_btn%s_D", type)});
    for (auto* tab : {kCrops, kFarm}) {
        SCOPED_TRACE(tab);
        expectRow({tab, "package_SubMenu_01"});
        // Only a few buildings can be bought for cash
        expectRow({"package_SubMenu_03"}, tab == kFarm ? 1 : 4);
        tap("ranbox_SubMenu_01");
        for (auto* band : {"1~10", "11~20", "21~30", "31~40"}) expectRow({"Shop_Build_btnType_D", band});
    }
    tap("Shop_Build_btnType_D");
    tap("61~70");
    EXPECT_TRUE(town->shows("61 ~ 70") && town->shows(localeText(Text::kEmptyList)));
}

TEST_F(Shopper, AnOpenShopUnlocksWhatANewLevelOffers)
{
    constexpr int kLevelOfChilli = 14;
    begin(1000);
    openShop(kCrops);
    EXPECT_TRUE(isLocked("Chilli"));
    userState()->updateUserLevel(kLevelOfChilli, false);
    town->step(0.2f);
    EXPECT_FALSE(isLocked("Chilli"));
    EXPECT_FALSE(town->shows("lvUp_title")) << "the news waits until the shop has closed";
    town->back();
    town->step(1);
    EXPECT_TRUE(town->shows("lvUp_title"));
}

TEST_F(Shopper, TheFirstCropsTellThatTheyGiveNoExperienceFromLevelFifteenOn)
{
    for (int level : {14, 15}) {
        town.set("lv", level).restart();
        openShop(kCrops);
        for (const char* crop : {"Corn", "Wheat"})
            EXPECT_EQ(cardShows(crop, localeText(Text::kCropExperience, 0)), level == 15) << crop << level;
        EXPECT_FALSE(cardShows("Carrot", localeText(Text::kCropExperience, 0)));
    }
}

TEST_F(Shopper, TheFirstBuildingsTellThatTheyGiveNoExperienceFromLevelFifteenOn)
{
    for (int level : {14, 15}) {
        town.set("lv", level).restart();
        openShop(kFarm);
        for (const char* building : {"Chicken coop", "Mill", "Bakery"}) {
            town->tap(middleOf(card(building)) + 70, 510);
            town->step(0.3f);
            EXPECT_TRUE(town->shows("Exp:"));
            EXPECT_EQ(cardShows(building, "0"), level == 15 && building != std::string("Bakery"))
                << building << level;
        }
    }
}

TEST_F(Shopper, TheShopKeepsFiltersSortOrdersAndScrollPositions)
{
    begin(1000);
    openShop(kCrops);
    EXPECT_FALSE(waits());
    EXPECT_EQ(buttonsBeneath(uiManager()->getShopView()), Names());
    EXPECT_FALSE(isLocked("Pumpkin"));
    EXPECT_TRUE(isLocked("Chilli")) << "level 14";
    float place = list()->getPosition().x;
    tap("C_btnClose_D");
    openShop(kCrops);
    EXPECT_EQ(list()->getPosition().x, place);

    tap("package_SubMenu_03");
    EXPECT_EQ(firstCard(), "Wild strawberry");
    EXPECT_EQ(list()->getPosition().x, 0);
    tap("shop_Object_btnFilter_D");
    tap("Shop_Object_filter_btnUp_D");  // the last row sorts by the value of the yield
    EXPECT_EQ(firstCard(), "White tea");
    EXPECT_TRUE(town->shows("Shop_Object_btnFilter1_gold") && town->shows("Shop_Object_btnFilter2_up"));

    tap(kDecor);
    tap("Shop_Object_btnType_D");
    tap("editObj_invenAll_btnLandMark_D");
    tap("shop_Object_btnFilter_D");
    tap("Shop_Object_filter_btnUp_D");  // the last row now sorts by level
    EXPECT_EQ(firstCard(), "Great windmill");
    card("Clock tower");
    place = list()->getPosition().x;
    tap("Shop_Object_SubMenu_02");
    tap("Shop_Object_SubMenu_03");
    EXPECT_EQ(firstCard(), "Great windmill") << "all objects: the type that was chosen last";
    EXPECT_EQ(list()->getPosition().x, place);
    tap(kCrops);
    EXPECT_EQ(firstCard(), "White tea");
}

TEST_F(Shopper, ASeedIsSownAndPaidOnce)
{
    begin(10);
    openShop(kCrops);
    tapCard("Potato");
    EXPECT_TRUE(town->shows(localeText(Text::kRequirementsNotMet))) << "15 gold";
    ok();
    tap("package_SubMenu_01");
    tapCard("Carrot");
    EXPECT_FALSE(uiManager()->getShopView());
    town.tap(town.object(0));
    town.restart();
    EXPECT_TRUE(town.object(102));
    EXPECT_EQ(purse(), Purse(0, 0, 0));
}

TEST_F(Shopper, APlacedObjectCostsItsPriceAndIsStored)
{
    const struct {
        Names way;
        const char* name;
        int id;
        Purse price;
    } kCases[] = {{{kFarm}, "Cow shed", 302, {800, 0, 0}},
                  {{kTrees}, "Orange tree", 202, {500, 0, 0}},
                  {{kDecor}, "Swing", 633, {450, 0, 0}},
                  {{kHearts}, "Friendship bench", 671, {0, 0, 20}},
                  {{kCash, "shop_cash_subMenu_03"}, "Savings vault", 501, {0, 20, 0}}};
    town.add(645, 20, 20);  // gives the town the eco points that the cases need
    int placed = 0;
    for (auto& one : kCases) {
        SCOPED_TRACE(one.name);
        auto [gold, cash, hearts] = one.price;
        for (int lacks : {1, 0}) {
            begin(std::max(gold - lacks, 0), std::max(cash - lacks, 0), std::max(hearts - lacks, 0));
            openShop(one.way[0]);
            if (one.way.size() > 1) tap(one.way[1]);
            EXPECT_EQ(isLocked(one.name), lacks == 1);
            tapCard(one.name);
            EXPECT_EQ(uiManager()->getShopView() != nullptr, lacks == 1);
        }
        const MapObj* start = town.object(one.id)->getMapObj();
        town.drag(4 + 3 * placed++ - start->getCol(), 17 - start->getRow());  // to free land
        tap("edit_circleBtnOk_D");
        if (town->shows("notifSelect_btnCancle_D")) ok();
        town->step(2);
        town.restart();
        EXPECT_TRUE(town.object(one.id));
        EXPECT_EQ(purse(), Purse(0, 0, 0));
    }
}

TEST_F(Shopper, ABackgroundIsBoughtOnce)
{
    begin(4000);
    openShop(kViews);
    tapCard("Coast");
    tap("edit_btnBuy_D");
    EXPECT_TRUE(town->shows("1002_Wide")) << "around the picture too";
    town.restart();
    EXPECT_EQ(dataManager()->getTownBgID(), 1002);
    EXPECT_EQ(purse(), Purse(1000, 0, 0));

    openShop(kViews);
    EXPECT_TRUE(cardShows("Green valley", "shop_label_soldout@2x.png")) << "the old one lies in the storage";
    EXPECT_FALSE(isLocked("Green valley"));
    tapCard("Green valley");
    EXPECT_TRUE(uiManager()->getShopView());
}

TEST_F(Shopper, TheTownGrowsOneSizeAtATime)
{
    town.add(645, 20, 20);
    begin(0, 0, 30);
    openShop(kLand);
    EXPECT_TRUE(isLocked("Town of 28x28 tiles"));
    tapCard("Town of 26x26 tiles");
    tap("notifSelect_btnCancle_D");
    tap(kTrees);
    tap(kLand);
    tapCard("Town of 26x26 tiles");
    ok();
    town.restart();
    EXPECT_EQ(dataManager()->getTownSize(), 26);
    EXPECT_EQ(purse(), Purse(0, 0, 20));

    town.account().town("1")->set("mapSize", "60");
    town.restart();
    openShop(kLand);
    EXPECT_TRUE(town->shows("expand_lableMax") && !list());
}

TEST_F(Shopper, AShopCardSaysWhichRequirementIsMissing)
{
    const struct {
        const char *tab, *name;
        std::function<void()> change;
        Names parts;
        std::string answer;
    } kCases[] = {
        {kCrops,
         "Crop field",
         [] { dataManager()->setCropFieldCount(999); },
         {"shop_lock_icon@2x.png", "Lv.13"},
         localeText(Text::kFieldLimitReached)},
        {kCrops,
         "Corn",
         [] { listed(ShopTab::kCrops, 1)->setTownIndex(1); },
         {"shop_lockMulti_icon@2x.png"},
         Util::getMultitownAlertMessage(1)},
        {kCrops,
         "Wheat",
         [] {
             listed(ShopTab::kCrops, 2)->setReq_houseLevel(5);
             listed(ShopTab::kCrops, 2)->setProduct_amount(1500);
         },
         {localeText(Text::kLevel, 5), "x999", localeText(Text::kCropOwned, 999) + "+"},
         localeText(Text::kRequirementsNotMet)},
        {kFarm,
         "Mill",
         [] { listed(ShopTab::kBuildings, 16)->setReq_eco(100000); },
         {"clover_item_bg_notenogh@2x.png"},
         localeText(Text::kRequirementsNotMet)},
        {kDecor,
         "Rose bed",
         [] { listed(ShopTab::kObjects, 318)->setReq_friendCount(900); },
         {localeText(Text::kFriendsNeeded, 900), "shop_label_New@2x.png", "6"},  // eco points
         localeText(Text::kRequirementsNotMet)},
    };
    town.put("inven", 10002, 1200).add(645, 20, 20);
    begin(100000);
    for (auto& one : kCases) {
        SCOPED_TRACE(one.name);
        one.change();
        openShop(one.tab);
        for (auto& part : one.parts) EXPECT_TRUE(cardShows(one.name, part)) << part;
        tapCard(one.name);
        EXPECT_TRUE(town->shows(one.answer));
        ok();
        tap("C_btnClose_D");
    }
}

TEST_F(Shopper, ATreesDetailsLeaveItsCrownInView)
{
    begin(0);
    openShop(kTrees);
    tap("shop_btnDetail_icon");
    const auto topOf = [&](const char* picture) {
        const Node* node = town->find(picture);
        return node ? node->convertToWorldSpace({0, node->getContentSize().height}).y : 0;
    };
    EXPECT_GT(topOf("treeDetail_bg"), 0);
    EXPECT_GT(topOf("/203.png"), topOf("treeDetail_bg") + 30);
}

TEST_F(Shopper, OnlyOneDetailPanelIsOpenAtATime)
{
    begin(0);
    openShop(kFarm);
    auto tapDetail = [&](const char* name) { town->tap(middleOf(card(name)) + 70, 510); };
    tapDetail("Chicken coop");
    EXPECT_TRUE(town->shows("Egg"));
    tapDetail("Mill");
    EXPECT_TRUE(town->shows("Flour") && !town->shows("Egg"));
    tapDetail("Mill");
    EXPECT_FALSE(town->shows("buildingDetail_bg"));
    tapDetail("Mill");
    town->drag(700, 300, 690, 300, 0.1f);
    EXPECT_FALSE(town->shows("buildingDetail_bg") || town->shows(localeText(Text::kRequirementsNotMet)))
        << "a drag is no tap";

    tap(kDecor);
    tap("Shop_Object_btnType_D");
    tap("editObj_invenAll_btnLandMark_D");
    town->tap(250, 430);
    for (int step : {1, 2, 3, 1}) {
        EXPECT_TRUE(town->shows(localeText(Text::kLevel, step)));
        town->step(1.01f);
    }
}

TEST_F(Shopper, ClosedShopsLeaveNoObjectsInMemory)
{
    auto visitAll = [&] {
        uiManager()->openShop();
        town->step(0.2f);
        uiManager()->closeShop(false);
        uiManager()->openGiftShop();
        uiManager()->closeGiftShop(false);
        for (int tab : {0, 1, 2, 3}) {
            uiManager()->setSelectedVipTab(tab);
            uiManager()->openVipShop(tab);
            town->frames(3);
            uiManager()->closeVipShop(false);
        }
        userState()->requestGetRandomBoxList();
        town->frames(3);
        uiManager()->closeRandomBox(false);
        uiManager()->openTradeShopView();
        uiManager()->closeTradeShopView();
        town->step(0.2f);
    };
    visitAll();
    long living = Object::living();
    for (int i = 0; i < 50; ++i) visitAll();
    EXPECT_LT(Object::living(), living + 40) << "less than one a visit: things come and go in the town too";
    EXPECT_FALSE(waits());
}

}  // namespace
