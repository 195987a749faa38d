/*
 * Plays through the villager album by pressing its buttons by name and checks what the town shows,
 * what it asks of the server and what is left after a restart. The tests prepare the account first
 * and restart, so that the game loads the change, and then go from the album to a villager's card
 * or wardrobe. Several checks run in two rounds with a restart after each: the first looks at the
 * running game, the second at what was stored. The last test calls the functions that fill the
 * cells directly.
 */
#include "Villagers.h"
#include "data/codes/texts/House.h"
#include "data/codes/texts/Shop.h"
#include "data/records/VilBuffData.h"
#include "host/server/Records.h"
#include "kit/Steps.h"
#include "villager/album/VillagerInfoView.h"

namespace {

class Album : public Villagers {
protected:
    // Presses the buttons in the given order, so each one must be on the screen once those before
    // it have done their work. Taps at a bare point don't go through here and need their own
    // step(0.8f).
    void press(std::initializer_list<const char*> buttons)
    {
        for (const char* button : buttons) {
            testkit::press(town.game(), button, 0.8f);
        }
    }
    void open() { press({"gnv_btnTool_D", "gnv_ex_btnAlbum_D"}); }
    // Opens the wardrobe of 700002, who is Lena, starting from the town with no window open.
    void openWardrobe()
    {
        open();
        press({"VillagerItem_700002", "albumProfile_btnClothes_D"});
    }
};

TEST_F(Album, TheAlbumHasTabsForKnownAndUnknownVillagers)
{
    open();
    EXPECT_TRUE(town->shows("3 / 17"));
    press({"MyHouse_Villager_SubMenu_Tab_02"});
    EXPECT_TRUE(town->shows("Lena") && !town->shows("Amelia"));
    press({"MyHouse_Villager_SubMenu_Tab_03"});
    EXPECT_TRUE(!town->shows("Lena") && town->shows("Amelia"));
}

TEST_F(Album, TheCardOfAnUnknownVillagerLeadsToTheObjectsThatAttractIt)
{
    town.set("lv", 10).add(kBench, 2, 20).restart();
    open();
    press({"Amelia"});
    EXPECT_TRUE(town->shows("albumCondition_labelCheck"));
    EXPECT_TRUE(town->shows(dataManager()->getLocaleItemName(kRoses)));
    press({"albumCondition_btnProfile_D"});
    press({"albumProfile_btnCondition_D"});

    // The point lies 90 to the right of the name's corner and 350 below it. It is found by the
    // name and not by a button, so a change to the layout of the cell moves the target. World y
    // grows upwards, taps count from the top, hence 720 - y.
    Point go = town->find(dataManager()->getLocaleItemName(kRoses))->convertToWorldSpace({90, -350});
    town->tap(go.x, 720 - go.y);
    town->step(1);
    EXPECT_EQ(uiManager()->getViewMode(), ViewMode::kShop);
    EXPECT_TRUE(town->shows(dataManager()->getLocaleItemName(kRoses)));
}

TEST_F(Album, ALongNameDoesNotCoverTheCountBelowIt)
{
    open();
    press({"Finn"});
    // The spaces after 0/2 belong to the text and are needed to find it.
    const Node *name = town->find("Flowering hedge"), *count = town->find("0/2   ");
    ASSERT_TRUE(name && count);
    // y grows upwards: the lower edge of the name may touch the upper edge of the count but not go
    // below it.
    const float top = count->convertToWorldSpace({0, count->getContentSize().height}).y;
    EXPECT_GE(name->convertToWorldSpace({0, 0}).y, top);
}

TEST_F(Album, AVillagerWhoIsSwitchedOffStaysAway)
{
    open();
    town->requests();
    // Two presses on the box cancel out, so closing the card must send nothing. The album stays
    // open behind the card, which is why Oskar can be pressed again at once.
    press({"Oskar", "albumProfile_chkBox_D", "albumProfile_chkBox_D", "C_btnClose_D"});
    EXPECT_FALSE(town.asked("villagerOnOff"));
    press({"Oskar"});
    press({"albumProfile_chkBox_D", "C_btnClose_D", "C_btnClose_D"});
    for (int round = 0; round < 2; ++round) {
        // Three villagers are known at the start, so two are left without Oskar.
        EXPECT_EQ(walking(), 2);
        EXPECT_EQ(villager(kOskar), nullptr);
        town.restart();
    }
}

TEST_F(Album, AnOutfitKeepsItsBonusWhileItsVillagerIsSwitchedOff)
{
    // The outfit is put straight into the account's record, which the game sees only after the
    // restart.
    findRecord(town.account().list("villagerInfo"), "villager", kOskar)->set("clothSeq", "700003002");
    town.restart();
    open();
    press({"Oskar", "albumProfile_chkBox_D", "C_btnClose_D"});
    for (int round = 0; round < 2; ++round) {
        EXPECT_FLOAT_EQ(dataManager()->getBuffData(kBuffSaleGold), 0.03f);
        town.restart();
    }
}

TEST_F(Album, AnOutfitIsBoughtWornAndSold)
{
    constexpr const char* kBuy = "albumProfile_clothes_btnBuy_D";
    // One gold short of the price of 3,000. Later exactly 3,000 is enough and leaves 0.
    town.set("gold", 2999).restart();
    openWardrobe();
    press({kBuy});
    EXPECT_TRUE(town->shows("You can't afford this. It costs 3,000 gold."));

    town.set("gold", 3000).restart();
    openWardrobe();
    press({kBuy, "notifSelect_btnOk_D"});
    press({"getClothes_btnUse_D"});
    for (int round = 0; round < 2; ++round) {
        EXPECT_EQ(dataManager()->getUserGold(), 0);
        EXPECT_FLOAT_EQ(dataManager()->getBuffData(kBuffHarvestExp), 0.05f);
        EXPECT_TRUE(town->shows("700002002_"));
        town.restart();
    }

    openWardrobe();
    // Points at the button to sell, found from the outfit's name. It is worked out once and used
    // again after the clothes are changed, so the outfit must keep its place in the list.
    Point sell = town->find("Harvest dress")->convertToWorldSpace({400, -110});
    town->tap(sell.x, 720 - sell.y);
    town->step(0.8f);
    EXPECT_TRUE(town->shows("Everyday clothes and the outfit in use can't be sold."));
    town->back();
    town->step(0.8f);
    // Puts on the other clothes, as the dress can't be sold while it is worn. The sale then brings
    // 600, a fifth of the price, on top of 0.
    press({"albumProfile_clothes_btnUse_D"});
    town->tap(sell.x, 720 - sell.y);
    town->step(0.8f);
    press({"notifSelect_btnOk_D"});
    EXPECT_EQ(dataManager()->getUserGold(), 600);
    EXPECT_EQ(dataManager()->getBuffData(kBuffHarvestExp), 0);
    EXPECT_TRUE(town->shows(kBuy));
}

TEST_F(Album, AnOutfitThatASecondFingerPutsOnIsNotSold)
{
    town.account().put(LocalAccount::kWardrobe, 700002002, 1);
    town.restart();
    openWardrobe();
    const Node* use = town->find("albumProfile_clothes_btnUse_D");
    // Measured from the middle of the upper button, in that button's own space. Both points are
    // fixed before the first touch, because the press changes the buttons.
    constexpr float kToSell = -108;  // the button below
    const Point at[] = {toGL(use->convertToWorldSpace(fromMiddle(0, 0).on(use))),
                        toGL(use->convertToWorldSpace(fromMiddle(0, kToSell).on(use)))};
    // Both fingers are down before either is lifted. The first release puts the outfit on, the
    // second still asks whether to sell it, so the refusal has to come when the question is
    // answered.
    for (int finger : {0, 1}) town->down(finger, at[finger].x, at[finger].y);
    town->step(0.1f);
    for (int finger : {0, 1}) town->up(finger, at[finger].x, at[finger].y);
    town->step(0.8f);
    ASSERT_TRUE(town->shows(localeText(Text::kSellStored, 600)));
    press({"notifSelect_btnOk_D"});
    EXPECT_TRUE(town->shows("Everyday clothes and the outfit in use can't be sold."));
    EXPECT_FALSE(town.asked("sellCloth"));
}

TEST_F(Album, AConditionTellsWhatThePlayerStillNeeds)
{
    constexpr int kPerfumer = 408;
    auto player = make<Dictionary>();
    for (auto [key, value] :
         {std::pair{"userLevel", "1"}, {"gold", "999999"}, {Text::kNeedsLevel, "From level %d"}})
        player->set(key, value);
    auto cell = make<Dictionary>();
    // The last argument, 3, ends the name of each key that is filled. With 5 wanted and 2 missing
    // the count reads 3/5. Level 1 is too low but the gold is enough, so only isGold3 is met and
    // the icon stays grey.
    VillagerInfoView::appearObjectItem(cell, std::to_string(kPerfumer), 5, 2, player, 3);
    Ref<MapObj> object = MapObj::mapObjWithID(kPerfumer);
    EXPECT_EQ(cell->text("objid3"), "408");
    EXPECT_EQ(cell->text("itemCount3"), "3/5   ");
    EXPECT_EQ(cell->text("level3"), formatText("From level %d", object->getReq_level()));
    EXPECT_EQ(cell->text("gold3"), getCurrencyFormat(object->getBuy_gamecash()));
    for (auto [key, expected] :
         {std::pair{"mark3", false}, {"isLevel3", false}, {"isGold3", true}, {"iconGray3", true}})
        EXPECT_EQ(cell->boolean(key), expected) << key;

    // An id without an object leaves the cell without an entry for it.
    VillagerInfoView::appearObjectItem(cell, "7654321", 1, 0, player, 1);
    EXPECT_FALSE(cell->has("objid1"));
    player = VillagerInfoView::makeUserData();
    Ref<Dictionary> lena = VillagerInfoView::makeCellData(player, kLena);
    EXPECT_EQ(lena->text("vName"), "Lena");
    EXPECT_EQ(lena->text("vItem"), "VillagerItem_700002.png");
    EXPECT_TRUE(lena->boolean("appear"));
}

}  // namespace
