/*
 * Drives a fully equipped town through its screens and has Tour check, and optionally save, each
 * named stop. A test first changes the account and the placed objects, then restarts, and reaches
 * the windows by taps on texts, pictures and objects. The stops of one walk build on each other: a
 * way starts from whatever the stop before it left open, so moving a stop means changing the way
 * of the next one as well. A restart between two walks drops open windows and modes, and also
 * brings changed account data into the town.
 */
#include "Tour.h"
#include "data/codes/TownCodes.h"
#include "data/store/DataManager.h"
#include "engine/scene/Director.h"
#include "town/objects/TillhavenObject.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerManager.h"
#include "villager/walking/Villager.h"

using testkit::Town;

namespace {

constexpr int kCorn = 1, kMill = 16, kBakery = 402, kVault = 501, kPark = 561, kClockTower = 901;
// In seconds, the unit of the times given to add() and restart() below.
constexpr int kHour = 3600;

TEST_P(Tour, Hud)
{
    begin().restart();
    // "hud" has an empty way, so it is simply what the restart shows. "towns" taps the very button
    // that "towns-choice" waited for, and "options" must first close the window of the towns.
    walk({{"hud", {}, "gnv_btnTrain_D"},
          {"hud-eco", {"gnv_clover_bg"}, "gnvTooltip_clover"},
          {"towns-choice", {kWait, kWait, "gnv_btnMulti_D"}, "gnv_btnMulti_tip_btnMultiB_D"},
          {"towns", {"gnv_btnMulti_tip_btnMultiB_D"}, "multiTown_bg"},
          {"options", {kClose, "gnv_btnTool_D", "gnv_ex_btnOp_D"}, "option_101_bg"},
          {"options-link", {"option_btnSns_aos_D"}, "option_selectLogin_aos_bg"},
          {"options-blocked-none", {kBack, "option_btnblock_D"}, "block_friend_lableDef"},
          {"options-language", {kClose, "option_btnLang_D"}, "language_Alert_bg"},
          {"options-language-question", {"language_btnDeu_D"}, kOk}});
    // The last stop leaves the language question unanswered, and this restart gets rid of it.
    town().restart();
    walk({{"mode-edit", {"gnv_btnTool_D", "gnv_ex_btnEdit_D"}, "edit_btnInvenAll_D"},
          {"mode-edit-put-away", {"edit_btnInvenAll_D"}, "editObj_invenAll_bg"},
          {"mode-edit-farm-things",
           {"edit_btnFinish_D", "edit_btnInvenAll_production_D"},
           "editObj_invenAll_production_bg"}});
    town().restart();
    town().hold(Town::object(kMill));
    look("mode-move", "edit_circleBg");
    town().restart();
    town().tap(Town::object(0));
    walk({{"mode-sow", {"Corn"}, "crops_btnSelect_D"}});
    constexpr int kCornerShop = 641;
    // begin() fills the storage. It is emptied here so that the two corner shops are all it holds
    // and the install button tapped below can only belong to them.
    LocalAccount::list(town().account().user(), "storage")->clear();
    town().put("storage", kCornerShop, 2).restart();
    go({"gnv_btnTool_D", "gnv_ex_btnInven_D", "archive_btnInstallS_D"});
    town().drag(5, 5);  // away from the house, to open grass
    look("mode-from-storage", "installObj_btnInven_D");
    // Experience is a running total over all levels, so it has to start from what level 24
    // requires. The 1450 on top is the progress within the level.
    town().set("lv", 24).set("exp", dataManager()->requiredExpToCurrentLevel(24) + 1450).restart();
    walk({{"hud-experience", {"gnv_lv_iconExp"}, "gnvTooltip_exp"}});
}

TEST_P(Tour, Objects)
{
    begin().clear().add(kCorn, 4, 4, osSeed, 50, kHour).add(kMill, 9, 5, osCompleteBuilding);
    town().add(kBakery, 14, 5, osSeed, 400, kHour).add(kPark, 5, 13, osCompleteBuilding);
    town().add(kVault, 20, 6, osSeed, kHour, 90 * kHour).add(631, 11, 20);
    // The tower needs an upgrade step, so it does not go through add(). Its fields are filled by
    // hand, with a fresh number as its uid, and its string is put into the list that
    // placed::listFor() picks for it. This has to come before the restart, which builds the town
    // from the lists.
    Ref<MapObj> tower = MapObj::mapObjWithID(kClockTower);
    tower->setUid(town().account().nextNumber());
    tower->setCol(5);
    tower->setRow(20);
    tower->setUserUpgradeStep(1);
    placed::listFor(town().account().town("1"), tower)->add(tower->getObjectString());
    town().restart();
    const auto open = [&](int id, const std::string& name, const std::string& shows) {
        town().tap(Town::object(id), 1);
        look(name, shows);
    };
    open(631, "object-name", "objName_itemBg_B");
    // The first tap on the bakery brings up the guest's question. Only after it is answered does
    // the same tap open the production window with the guest in it.
    open(kBakery, "object-guest-asks", "friendsProfile_sel_btnOk_D");
    go({"friendsProfile_sel_btnOk_D"});
    open(kBakery, "object-with-guest", "makeNow_farmStay_bg");
    go({kClose});
    // Both were added as osCompleteBuilding, so each gets one tap before the loop below, where a
    // tap has to open the production window.
    for (int idle : {kMill, kPark}) town().tap(Town::object(idle), 3);
    // The first element is spelled out as a pair because it gives the list its type; the others
    // can then be plain braces.
    for (auto [id, name] :
         {std::pair(kMill, "factory"), {kCorn, "crop"}, {kPark, "park"}, {kVault, "vault"}}) {
        open(id, formatText("object-%s", name), "makeNow_item_bg");
        go({kClose});
    }
    open(kClockTower, "landmark", "landmark_bg");
    go({"landmark_btnMix_D"});
    // Tab 10 gives the name ending in "Tab_10" and tab 1 the one ending in "Tab_01"; a chosen tab
    // shows the same name with "_On". Counting down ends on tab 1, and the next stop continues
    // from there.
    for (int tab = 10; tab >= 1; --tab) {
        const std::string name = formatText("landmark_choose_SubMenu_Tab_%02d", tab);
        walk({{formatText("landmark-materials-%02d", tab), {name}, name + "_On"}});
    }
    walk({{"landmark-amount", {"landmark_choose_btnMix_D"}, "landmark_detail_bg"}});
    // 100 hours are more than the longest time given above, 90 hours for the vault, so the
    // bakery's 400 seconds are long over.
    town().restart(testkit::Game::Greetings::None, 100 * kHour);
    // The column and row at which the bakery was added.
    Town::look(14, 5);
    game().step(1);  // the cards make room for each other
    look("object-guest-done", "friendsProfile_iconFarmstay");
}

TEST_P(Tour, BulkActions)
{
    // The first time is ten seconds past and the second an hour ahead: finished, but not yet
    // withered. The crops below have both times in the past.
    begin().add(kCorn, 20, 20, osComplete, -10, kHour).add(kBakery, 4, 20, osComplete, -10, kHour);
    for (int column : {8, 10, 12}) town().add(kCorn, column, 20, osComplete, -200, -100);  // withered
    town().add(kBakery, 20, 12, osSeed, 400, kHour).restart();
    walk({{"bulk", {"gnv_btnAll_D"}, "quickList_itemBg"}});
    // The word is only a landmark; the tap lands 55 layout units away from its middle.
    tapBeside("Harvest", {0, -55});
    // The empty way catches the work while it is still going on. Waiting first would already lead
    // to the result.
    walk({{"bulk-working", {}, "quickDoing_lableBg"}, {"bulk-result", {kWait}, "quickResult_bg"}});
    go({"quickResult_btnOk_D", "gnv_btnAll_D"});
    tapBeside("Sow", {0, -55});
    look("bulk-seeds", "plant_title");
}

TEST_P(Tour, Villagers)
{
    constexpr const char *kLena = "700002", *kToby = "700004";
    begin(Town::Villagers::Walking).restart();
    look("villagers", "friendsProfile_bg");
    // Villagers walk about, so a tap needs them in known places. The chosen one goes to a tile of
    // its own and the others to a distant one, where they cannot cover it. Each is made to wait
    // and sorted anew for drawing after the move. The point tapped lies 10 units above the chosen
    // villager's origin, converted by toGL() to the coordinates that tap() takes.
    const auto tap = [&](const std::string& id) {
        Point at;
        for (auto& villager : villagerManager()->getVillagers()) {
            const bool chosen = villager->getVillagerId() == id;
            villager->setLocOnTile(chosen ? Point{12, 20} : Point{20, 8});
            villager->waiting();
            uiManager()->villagerZOrder(villager);
            if (chosen) at = toGL(villager->convertToWorldSpace({0, 10}));
        }
        game().tap(at.x, at.y);
        game().step(0.6f);
    };
    tap(kLena);
    game().step(1);  // the cards make room for the question
    look("villager-asks", "Morning");
    go({"Morning", kWait});
    tap(kToby);
    go({kWait});
    tap(kToby);
    look("villager-talks", "illagerTalk");

    town().add(kCorn, 2, 20, osComplete, -100, 100).restart();  // the withered crop attracts the raccoon
    // 25 hours later the 100 seconds that the crop had left are over.
    town().restart(testkit::Game::Greetings::None, 25 * kHour);
    game().step(1);  // the cards make room for each other
    look("villager-raccoon", "villagerBad_IconAttack");
}

TEST_P(Tour, AVillagerMovesIn)
{
    constexpr int kFlowerPot = 610;  // Amelia wants two, and has all else that she likes
    // Emptied for the same reason as in Hud: the flower pots must be the only things to install.
    LocalAccount::list(begin().account().user(), "storage")->clear();
    town().account().spendDaily("touch", 1);  // nobody visits today
    town().put("storage", kFlowerPot, 2).restart();
    go({"gnv_btnTool_D", "gnv_ex_btnInven_D", "archive_btnInstallS_D"});
    // The next line uses the object, so the test has to stop here if the pot was not put into the
    // town.
    ASSERT_TRUE(Town::object(kFlowerPot));
    const MapObj* pot = Town::object(kFlowerPot)->getMapObj();
    // drag() takes a distance, not a place. A pot that starts at column 5, row 18 is dragged by 2
    // and 2 to reach column 7, row 20.
    town().drag(7 - pot->getCol(), 20 - pot->getRow());
    walk({{"villager-moves-in", {"edit_circleBtnOk_D", "edit_circleBtnOk_D", kWait}, "getItem_item_Ballon"}});
    town().restart();
    walk({{"hud-photo-taken", {"gnv_btnTool_D", "gnv_ex_btnSc_D"}, "notifSide_bg"}});
}

}  // namespace
