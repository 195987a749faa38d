/*
 * Plays the features around the player's own towns: buildings that pay or produce, scenery,
 * storage, the house, the villagers and the language. A typical feature first gets the gold or
 * cash it needs, taps through the windows, and then compares the game's data with an expected
 * value or one noted before. Success is thus judged by the data rather than by the screen, and a
 * mismatch throws through giveUp or expect.
 */
#include "data/codes/Languages.h"
#include "data/records/VilBuffData.h"
#include "data/store/DataManager.h"
#include "data/util/TimeUnits.h"
#include "players/Farmer.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"

namespace {

int gold() { return dataManager()->getUserGold(); }

}  // namespace

// With more fields, the farmer reaches a new level after fewer harvests.
void Farmer::addFields() { buy(kEmptyField, 4 + 2 * level() - int(objects(kEmptyField).size())); }

void Farmer::useVault()
{
    constexpr int kVault = 501;
    buy(kVault);
    // Noted after the purchase, so that the price of the vault doesn't count. The payout must then
    // be exact.
    int before = gold();
    produce(kVault, 1);
    if (gold() != before + record(kVault)->getProduct_amount()) giveUp("it paid nothing");
}

void Farmer::growLandmark()
{
    constexpr int kClockTower = 901, kWell = 632;
    // Looked up at each check, so that it doesn't rely on an object that an attempt may have
    // replaced.
    auto step = [] { return objects(kClockTower).at(0)->getMapObj()->getUserUpgradeStep(); };
    repeatUntil(
        "make it grow", [&] { return step() > 1; },
        [&] {
            earn(12'000);
            edit(kWell, "edit_circleBtnInven_D");
            tapObject(kClockTower);
            for (auto* button : {"landmark_btnMix", "landmark_choose_btnMix", "landmark_detail_btnMix", kOk})
                press(button);
            town_->step(12);
            closeWindows();
        });
}

void Farmer::runThemePark()
{
    constexpr int kThemePark = 561;
    int goods = record(kThemePark)->getProduct_id(), before = held(goods);
    produce(kThemePark, 1);
    if (held(goods) <= before) giveUp("it made nothing");
}

void Farmer::workAllFieldsAtOnce()
{
    constexpr int kCarrot = 102;
    auto go = [&](const char* caption) {  // the button lies below its caption
        pressInTown("gnv_btnAll_D");
        Node* label = town_->find(caption);
        if (!label) giveUp(formatText("no %s", caption));
        Point at = toGL(label->getParent()->convertToWorldSpace({97, -70}));
        town_->tap(at.x, at.y);
    };
    int goods = record(kCarrot)->getProduct_id(), before = held(goods);
    go("Sow");
    town_->step(1);
    pressInList("Carrot");
    // The growing time passes twice, once before the watering and once before the harvest.
    for (const char* next : {"Water", "Harvest"}) {
        town_->step(4);
        closeWindows();
        town_.wait(record(kCarrot)->getTime_growth());
        go(next);
    }
    town_->step(4);
    // After the harvest the fields are empty again, so their number is the least that must have
    // come in: with 6 fields and 10 carrots before, at least 16 are needed now.
    if (held(goods) < before + int(objects(kEmptyField).size())) giveUp("they bore nothing");
}

// Buys the first extra town that the player doesn't have yet, and grows corn there.
void Farmer::settleNextTown()
{
    constexpr struct {
        int id;
        const char* suffix;
    } kExtraTowns[] = {{92000, "B"}, {92001, "C"}};
    // With one town this is index 0, suffix B, and with two towns it is index 1, suffix C. The
    // table ends there, so the player must have one or two towns when this starts.
    const auto [id, suffix] = kExtraTowns[dataManager()->getMyTownCount() - 1];
    const std::string sign = formatText("gnv_btnMulti_tip_btnMulti%s_D", suffix);
    auto travel = [&](const std::string& from, const std::string& to) {
        pressInTown(from);
        press(to);
        town_->step(4);
        closeWindows();
    };
    buyCash(record(id)->getBuy_hardcash());
    pressInTown("gnv_btnMulti_D");
    press(sign);
    // The purchase button is found by its caption, which is the price.
    press(std::to_string(record(id)->getBuy_hardcash()));
    press(kOk);
    town_->step(4);
    // The purchase may leave the player in the default town, and then the sign leads to the new
    // one. The second check keeps the field and the corn from ending up in the wrong town.
    if (dataManager()->isDefaultTown()) travel("gnv_btnMulti_D", sign);
    if (dataManager()->isDefaultTown()) giveUp("no way leads there");
    buy(kEmptyField);
    produce(kCorn, 1);
    travel(formatText("gnv_btnMulti%s_D", suffix), "gnv_btnMulti_tip_btnMain_D");
}

void Farmer::improveAndHurryBakery()
{
    constexpr int kBakery = 402;
    earn(2000);
    buyCash(5);
    start(kBakery);
    tapObject(kBakery);
    press({"makeNow_up_btnGold", kOk});
    town_->step(3);
    press({"makeNow_btnFinish", kOk});
    town_->step(3);
    // Checked before tend, which takes the bread out. The step must be exactly 1, so the bakery
    // must not have been improved before.
    const MapObj* bakery = objects(kBakery).at(0)->getMapObj();
    expect(bakery->getUserUpgradeStep() == 1 && bakery->getState() == osComplete,
           "bread from a better bakery");
    tend(kBakery);
}

void Farmer::changeScenery()
{
    constexpr int kCoast = 1002, kAutumnGround = 1102;
    for (auto [tab, id] : {std::pair{"Shop_Bg_SubMenu_01", kCoast}, {"Shop_Bg_SubMenu_03", kAutumnGround}}) {
        earn(record(id)->getBuy_gamecash());
        openShop({"Shop_Menu_Tab_05", tab});
        pressInList(dataManager()->getLocaleItemName(id));
        press("edit_btnBuy_D");
    }
    expect(dataManager()->getTownBgID() == kCoast && dataManager()->getTownTileID() == kAutumnGround,
           "a new view");
    openShop({"Shop_Menu_Tab_05", "Shop_Bg_SubMenu_02"});
    press({"Sand", "edit_circleBtnOk_D"});
    // Exactly one tile must be laid, so the town must have none at the start.
    expect(dataManager()->getTileInfo()->count() == 1, "a floor tile");
}

// Stores all vehicles, sells one and places one again.
void Farmer::useStorage()
{
    constexpr int kBicycle = 654;
    // The check at the end needs two in total: one is sold and one is placed, which leaves one in
    // the town and none in storage.
    buy(kBicycle, 2);
    pressTool("gnv_ex_btnEdit_D");
    press({"edit_btnInvenAll_D", "editObj_invenAll_btnVehicle_D", kOk});
    expect(objects(kBicycle).empty(), "no vehicle in the town");
    std::string name = dataManager()->getLocaleItemName(kBicycle);
    openHouse("MyHouse_Menu_Tab_03");
    pressOnCard(name, "archive_btnSellS_D");
    press(kOk);
    town_->step(2);
    pressOnCard(name, "archive_btnInstallS_D");
    putDown();
    expect(objects(kBicycle).size() == 1 && stored(kBicycle) == 0, "one bicycle, in the town");
}

void Farmer::changeHouseSkin()
{
    constexpr int kSkinsFromHouseLevel = 6, kBrickSkin = 1201, kPlain = 100;
    repeatUntil(
        "enlarge the house", [] { return dataManager()->getHouseLevel() >= kSkinsFromHouseLevel; },
        [&] { enlargeHouse(); });
    int price = record(kBrickSkin)->getBuy_hardcash();
    buyCash(price);
    // The first pass buys the brick skin through the button that shows its price. The second
    // returns to the plain skin through its use button, without a purchase.
    for (auto [button, skin] :
         {std::pair{std::to_string(price), kBrickSkin}, {"upgrade_color_btnUse_D", kPlain}}) {
        openHouse("MyHouse_Menu_Tab_01");
        pressIfShown("upgrade_SubMenu_Tab_02");
        press({button, "edit_circleBtnOk_D"});
        pressIfShown(kOk);
        town_->step(6);  // waits until the celebration is over
        expect(toInt(dataManager()->getMyhouseSkinTheme()) == skin, "another skin");
        comeBack();
    }
}

// Collects what the day's visitor has left, and fulfils the villagers' wishes.
void Farmer::meetVillagers()
{
    comeBack(kDay);
    // The sum lets a gain in gold, experience or hearts count as thanks.
    auto owned = [] { return gold() + dataManager()->getUserExp() + dataManager()->getUserHeart(); };
    // Taken after the return, so that a daily gift accepted by closeWindows doesn't count.
    const int64_t before = owned();
    tapVillagersWith("friendsProfile_bg");
    tapVillagersWith("villagerState_itemVillager");
    expect(owned() > before, "their thanks");
}

void Farmer::dressVillager()
{
    auto openWardrobe = [&] {
        pressTool("gnv_ex_btnAlbum_D");
        press({"VillagerItem_700002", "albumProfile_btnClothes_D"});
    };
    earn(3000);
    openWardrobe();
    press({"albumProfile_clothes_btnBuy_D", kOk, "getClothes_btnUse_D"});
    expect(dataManager()->getBuffData(kBuffHarvestExp) > 0, "a better harvest");
    comeBack();
    produce(kCorn, 4);
    comeBack();

    openWardrobe();
    press("albumProfile_clothes_btnUse_D");
    tapAt(town_->find("Harvest dress"), {300, -120});  // the button that sells the dress
    press(kOk);
    expect(dataManager()->getBuffData(kBuffHarvestExp) == 0, "the plain harvest");
    pressTool("gnv_ex_btnAlbum_D");
    press({"Oskar", "albumProfile_chkBox_D", kClose});  // switches Oskar off
}

void Farmer::changeLanguage()
{
    // German comes first, so that the game ends in English again. Other steps find their buttons
    // by English captions, such as "Sow" or "Carrot".
    for (auto [button, language] :
         {std::pair{"language_btnDeu_D", Language::kGerman}, {"language_btnEng_D", Language::kEnglish}}) {
        pressTool("gnv_ex_btnOp_D");
        press({"option_btnLang_D", button, kOk});
        town_->step(15);
        expect(dataManager()->getLanguage() == language, "another language");
    }
}
