/*
 * Holds the basic skills of the simulated farmer: choosing objects, paying for them, placing them,
 * and growing, making and selling goods. The skills call one another: buying needs gold, gold
 * comes from growing and selling a crop, and goods may need ingredients that are made in the same
 * way. Goals are mostly conditions on the game's data, and taps are repeated until these hold.
 * `questLevel_` is shared by these calls: it limits which makers may be used, and growAndSell()
 * switches it off for a while so that earning gold can't call itself.
 */
#include "data/codes/TownCodes.h"
#include "data/codes/texts/Shop.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "engine/core/CallIf.h"
#include "engine/core/Clock.h"
#include "players/Farmer.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"

#include <optional>

using testkit::Town;

namespace {

// bestOnSale() tries ids from 1 to the first number. The second is the base to which enlargeTown()
// adds a town size to find the land for it.
constexpr int kLastShopObject = 999, kFirstExtension = 8100;
constexpr int kBubbleReach = 4;  // tiles behind a tall object in which it can hide another one

// Sown and empty fields count alike, so the number of fields stays the same while crops grow.
bool isField(const MapObj& object)
{
    return object.getObjType() == otEmptyField || object.getObjType() == otCrop;
}
bool isProducer(const MapObj& object)
{
    int type = object.getObjType();
    return type == otShed || type == otFactory || type == otThemePark;
}
// Relies on the order of the states: all those from osSeed to osGrowing count as running.
bool isRunning(const MapObj& object) { return object.getState() >= osSeed && object.getState() <= osGrowing; }
int gold() { return dataManager()->getUserGold(); }

// The tabs are listed in the order in which they must be pressed, the main tab before its submenu.
std::vector<std::string> tabsOf(const MapObj& item)
{
    if (isField(item)) return {"Shop_Menu_Tab_01"};
    switch (item.getObjType()) {
        case otShed:
        case otFactory:
            return {"Shop_Menu_Tab_02"};
        case otTree:
            return {"Shop_Menu_Tab_03"};
        case otFieldMap:
            return {"Shop_Menu_Tab_07"};
        case otVault:
        case otCookRoom:
            return {"Shop_Menu_Tab_08", "shop_cash_subMenu_03"};
        case otThemePark:
            return {"Shop_Menu_Tab_08", "shop_cash_subMenu_05"};
        default:
            return {"Shop_Menu_Tab_04", "Shop_Object_SubMenu_03"};
    }
}

// Finds a free place for an object. Low objects are placed at the front, and tall ones as far back as
// possible, but at least `behind` tiles in front of an object that the farmer taps.
std::optional<Point> freeGround(const MapObj& item, int behind = 1)
{
    int size = dataManager()->getTownSize(), width = item.getObjWidth(), height = item.getObjHeight();
    // A road counts as tall although it may cover one tile, so it goes to the back and keeps its
    // distance from tapped objects.
    bool isLow = isField(item) || (width * height == 1 && item.getObjType() != otRoad);
    std::vector<char> taken(size_t(size * size));
    for (auto& other : all<MapObj>(dataManager()->getMapInfo())) {
        bool isTapped = isField(*other) || isProducer(*other) || other->getObjType() == otTree;
        // The gap blocks tiles in front of a tapped object, where something tall would cover it.
        // With a field at column 5, a tall object can't use columns up to 9; with a building there
        // and `behind` at 1, only up to 6. Low objects hide nothing and get no gap.
        int gap = isTapped && !isLow ? (isField(*other) ? kBubbleReach : behind) : 0;
        for (int col = other->endCol(); col <= std::min(other->getCol() + gap, size - 1); ++col) {
            for (int row = other->endRow(); row <= std::min(other->getRow() + gap, size - 1); ++row)
                taken[size_t(col * size + row)] = true;
        }
    }
    std::optional<Point> best;
    // An object's position is its tile with the highest column and row, and it extends towards
    // lower ones. Starting at width - 1 and height - 1 keeps it inside the town.
    for (int col = width - 1; col < size; ++col) {
        for (int row = height - 1; row < size; ++row) {
            bool free = true;
            // Walks back from the position over each covered tile. For a 2 by 2 object at (5, 7)
            // these are (5, 7), (4, 7), (5, 6) and (4, 6).
            for (int tile = 0; free && tile < width * height; ++tile)
                free = !taken[size_t((col - tile % width) * size + row - tile / width)];
            // A higher sum of column and row is nearer the front. A low object moves from sum 30
            // to 37, and a tall one from 30 to 6. On equal sums the low one keeps the first place
            // and the tall one takes the later.
            if (free && (!best || (float(col + row) > best->x + best->y) == isLow))
                best = Point{float(col), float(row)};
        }
    }
    return best;
}

}  // namespace

// ---------------------------------------------------------------- What there is

int Farmer::level() { return dataManager()->getMyLevel(); }

int Farmer::held(int goods) { return dataManager()->existItemInInven(std::to_string(goods)); }

int Farmer::stored(int id) { return callIf(dataManager()->getStorageData(id, 0), &MapObj::getAmount); }

Ref<MapObj> Farmer::record(int id) { return dataManager()->getObjectInfoByID(id); }

// The object with the highest `worth` among those that the shop sells for gold at this level; null when no
// object has a `worth` above 0.
Ref<MapObj> Farmer::bestOnSale(const std::function<double(const MapObj&)>& worth)
{
    Ref<MapObj> best;
    for (int id = 1; id <= kLastShopObject; ++id) {
        Ref<MapObj> item = record(id);
        if (!item || item->getBuy_gamecash() <= 0 || item->getReq_level() > level()) continue;
        // The comparison is strict, so of two objects with equal worth the one with the lower id
        // is kept.
        if (!dataManager()->isUnionShopItem(id) && worth(*item) > (best ? worth(*best) : 0)) best = item;
    }
    return best;
}

// Prefers the maker that needs the lowest level: level 4 gives 0.25 and level 10 only 0.1. The
// result is null when nothing on sale makes the goods.
Ref<MapObj> Farmer::makerOf(int goods)
{
    return bestOnSale(
        [=](auto& item) { return item.getProduct_id() == goods ? 1.0 / item.getReq_level() : 0; });
}

// The objects in the town, from the front to the back.
std::vector<Ref<TillhavenObject>> Farmer::objects(const std::function<bool(const MapObj&)>& wanted)
{
    std::vector<Ref<TillhavenObject>> found;
    for (auto& child : Town::field().getChildren()) {
        auto* object = as<TillhavenObject>(child);
        if (object && wanted(*object->getMapObj())) found.insert(found.begin(), object);
    }
    return found;
}

std::vector<Ref<TillhavenObject>> Farmer::objects(int id)
{
    return objects([id](auto& object) { return object.getObjID() == id; });
}

// ---------------------------------------------------------------- Buying and arranging

void Farmer::openShop(const std::vector<std::string>& tabs)
{
    pressInTown("gnv_btnShop_D");
    press("gnv_btnShop_tip_btnShop_D");
    for (auto& tab : tabs) {
        // A tab that is already open shows its "_on" picture and is left alone.
        if (!town_->shows(tab + "_on")) press(tab);
    }
}

void Farmer::openHouse(const std::string& tab)
{
    pressTool("gnv_ex_btnInven_D");
    pressIfShown(tab);
}

void Farmer::chooseInShop(const MapObj& item)
{
    std::string name = dataManager()->getLocaleItemName(item.getObjID());
    openShop(tabsOf(item));
    pressInList(name);
    // Stops here with the object's name, as otherwise the failure would only appear later, when
    // there is nothing to place.
    if (town_->shows(localeText(Text::kRequirementsNotMet))) giveUp("the shop doesn't sell " + name);
}

// The order matters. Raising the eco points buys objects, which take up ground and gold, so room
// is made after that and the gold is earned last.
void Farmer::afford(const MapObj& item)
{
    bool usesEco = isProducer(item) || isField(item) || item.getObjType() == otTree;
    int more =
        isProducer(item) ? dataManager()->getFactoryEcoEffective() : dataManager()->getCropEcoEffective();
    if (usesEco) raiseEco([&] { return dataManager()->remainEcoPoint() >= item.getReq_eco() + more; });
    repeatUntil(
        "make room", [&] { return freeGround(item).has_value(); }, [&] { enlargeTown(); });
    earn(item.getBuy_gamecash());
    // An object without a price in gold is paid for in cash.
    if (item.getBuy_gamecash() <= 0) buyCash(item.getBuy_hardcash());
}

void Farmer::dragToFreeGround()
{
    constexpr int kFarthest = 4;  // tiles that one drag covers without reaching the window's edge
    auto children = Town::field().getChildren();
    auto edited = std::ranges::find_if(children, [](auto& child) {
        return callIf(as<TillhavenObject>(child), &TillhavenObject::getIsEditMode);
    });
    // The code below uses the iterator and the goal without another check, so it counts on
    // giveUp() not returning.
    if (edited == children.end()) giveUp("nothing is being placed");
    Ref<MapObj> item = as<TillhavenObject>(*edited)->getMapObj();
    // Tries for the wide gap around buildings and trees first, and accepts the narrow one when the
    // town is too full.
    std::optional<Point> goal = freeGround(*item, kBubbleReach);
    if (!goal) goal = freeGround(*item);
    if (!goal) giveUp("no room");
    // The distance is measured anew before each drag, so a drag that falls short is made up for by
    // the next. From column 3 to 13 the drags cover 4, 4 and 2 tiles.
    repeatUntil(
        "drag it there", [&] { return item->getLocInfo() == *goal; },
        [&] {
            town_.drag(std::clamp(int(goal->x) - item->getCol(), -kFarthest, kFarthest),
                       std::clamp(int(goal->y) - item->getRow(), -kFarthest, kFarthest));
        });
    Town::look(goal->x, goal->y);
}

void Farmer::putDown()
{
    dragToFreeGround();
    press("edit_circleBtnOk_D");
    pressIfShown(kOk);
}

void Farmer::buy(int id, int count)
{
    Ref<MapObj> item = record(id);
    for (int bought = 0; bought < count; ++bought) {
        // After a purchase the shop offers the same object again.
        bool isOffered = town_->shows("edit_circleBtnOk");
        // Eco points and ground are used up by each purchase, so an object that needs points, or
        // finds no room, goes through afford() again instead of using the shop's repeated offer.
        if (!isOffered || item->getReq_eco() > 0 || !freeGround(*item)) {
            closeWindows();
            afford(*item);
            // When zoomed in, the round menu would cover the place to which the object is dragged.
            repeatUntil(
                "zoom out", [] { return uiManager()->getFieldScale() < 1.5f; }, [&] { pinch(140, 40); });
            chooseInShop(*item);
        }
        putDown();
    }
    closeWindows();
    // One wait is enough for all copies, since the last one placed is the last to be finished.
    if (item->getTime_construct() > 0) town_.wait(item->getTime_construct());
}

void Farmer::edit(int id, const std::string& button)
{
    if (objects(id).empty()) buy(id);
    pressTool("gnv_ex_btnEdit_D");
    size_t tries = 0;
    repeatUntil(
        "pick it up", [&] { return town_->shows("edit_circleBtnOk"); },
        [&] {
            // Each try taps the next object of this kind, in case another object covers the first.
            // With two of them the order is 0, 1, 0, 1. The purchase above ensures that there is
            // at least one.
            touch(objects(id).at(tries++ % objects(id).size()));
            town_->step(0.5f);
        });
    // Confirming is preceded by a move to free ground; for other buttons the object stays where it
    // is.
    if (button == "edit_circleBtnOk_D") dragToFreeGround();
    press(button);
    pressIfShown(kOk);
    closeWindows();
}

void Farmer::raiseEco(const std::function<bool()>& enough)
{
    repeatUntil(
        "get the eco points", enough,
        [&] {
            // Objects with a limited count are worth nothing here, because the farmer may have to
            // buy the same one many times.
            auto worth = [](auto& item) { return item.getLimitCount() > 0 ? 0 : item.getOption_eco(); };
            buy(bestOnSale(worth)->getObjID());
        },
        30);
}

void Farmer::enlargeTown()
{
    int size = dataManager()->getTownSize();
    // The record belongs to the next size, two tiles larger: a town of size 20 looks up 8100 + 22
    // = 8122.
    Ref<MapObj> land = record(kFirstExtension + size + 2);
    // Land is measured against getEcoPoint(), whereas afford() uses remainEcoPoint().
    raiseEco([&] { return dataManager()->getEcoPoint() >= land->getReq_eco(); });
    repeatUntil(
        "get the hearts", [&] { return dataManager()->getUserHeart() >= land->getBuy_heart(); },
        [&] { visitNextFriend(); }, 30);
    chooseInShop(*land);
    press(kOk);
    town_->step(3);
    closeWindows();
}

void Farmer::enlargeHouse()
{
    // Earned before the house is opened, since earning taps fields in the town and closes windows.
    earn(dataManager()->getHouseUpgradeInfo(dataManager()->getHouseLevel() + 1)->getBuy_gamecash());
    openHouse("MyHouse_Menu_Tab_01");
    press("upgrade_btnGold_D");
    press(kOk);
    if (pressIfShown("edit_circleBtnOk_D")) pressIfShown(kOk);
    town_->step(6);  // waits until the celebration is over
}

// ---------------------------------------------------------------- Growing and making

void Farmer::sow(int crop, int fields)
{
    Ref<MapObj> seed = record(crop);
    // Gives up instead of earning, because earn() itself gets here through growAndSell() and the
    // two would call each other without end.
    if (gold() < fields * seed->getBuy_gamecash()) giveUp("no gold for seed");
    chooseInShop(*seed);
    size_t tries = 0;
    // Fields that already grow this crop count: if 6 are wanted and 2 are sown, 4 more are. As
    // many empty fields as are missing must exist. The index moves on with each try, so one field
    // that can't be tapped doesn't block the rest.
    repeatUntil(
        "sow", [&] { return int(objects(crop).size()) >= fields; },
        [&] {
            auto empty = objects(kEmptyField);
            touch(empty.at(tries++ % empty.size()));
        },
        3 * fields);
    town_->step(1.5f);
    closeWindows();
}

// Taps all objects of this kind, until each has started, or until each was harvested or cleared.
void Farmer::tend(int id)
{
    auto isDue = [](auto& object) {
        return object.getState() == osComplete || object.getState() == osWither;
    };
    // Decided once, before the first tap. A harvested building is no longer due, and a fresh
    // decision would then start it again. If two of three ovens are done and one is running, the
    // two are harvested and the third is left alone.
    bool harvests = std::ranges::any_of(objects(id), [&](auto& one) { return isDue(*one->getMapObj()); });
    auto waiting = [&] {
        return objects(
            [&](auto& one) { return one.getObjID() == id && (harvests ? isDue(one) : !isRunning(one)); });
    };
    repeatUntil(
        formatText("tend object %d", id), [&] { return waiting().empty(); },
        [&] {
            for (auto& object : waiting()) touch(object);
            town_->step(3);
            closeWindows();
        });
}

// `runs` is the number of runs that the farmer wants from this field, tree or building.
void Farmer::start(int maker, int runs)
{
    Ref<MapObj> item = record(maker);
    // A `questLevel_` of 0 means no limit. Otherwise a maker from a level above the quest's is
    // refused, even if the farmer could buy it.
    if (questLevel_ > 0 && item->getReq_level() > questLevel_)
        giveUp(formatText("object %d comes later", maker));
    if (item->getObjType() == otCrop) {
        int fields = std::min(runs, int(objects(isField).size())), seed = item->getBuy_gamecash();
        // Gold is earned here only under a quest limit. growAndSell() sets the limit to 0 before
        // it gets here, which keeps earning from starting itself again.
        if (questLevel_ > 0 && gold() < (fields + 1) * seed) earn(fields * seed);
        // Sows what the gold allows: 45 gold at 10 a seed sows 4 of 6 fields. With less than one
        // seed's price it still asks for 1, and sow() gives up. `fields` must be at least 1 for
        // the clamp.
        sow(maker, std::clamp(gold() / seed, 1, fields));
    } else if (objects(maker).empty()) {
        buy(maker);
    }
    // Ids and amounts are parallel lists. The loop ends only after a full pass in which each
    // ingredient suffices for one run, though a missing one is obtained for all runs. Setting `i`
    // to -1 makes the next pass begin at 0.
    for (int i = 0; isProducer(*item) && i < item->getFood_ids()->count(); ++i) {
        int food = toInt(item->getFood_ids()->textAt(i)), amount = toInt(item->getFood_counts()->textAt(i));
        // Starts again, as obtaining this ingredient may have used up another one.
        if (held(food) < amount) obtain(food, amount * runs), i = -1;
    }
    closeWindows();
    tend(maker);
}

// Taps the maker twice through tend(): start() sets it running, and after the growth time the
// second call finds it complete and harvests it.
void Farmer::produce(int maker, int runs)
{
    start(maker, runs);
    town_.wait(record(maker)->getTime_growth());
    closeWindows();
    tend(maker);
}

void Farmer::obtain(int goods, int amount)
{
    // Comes before the search for a maker, so goods already held never fail for lack of one.
    if (held(goods) >= amount) return;
    Ref<MapObj> maker = makerOf(goods);
    if (!maker) giveUp(formatText("nothing on sale makes %d", goods));
    int yield = maker->getProduct_amount();
    // Rounds the runs up: 7 missing goods at 3 a run need (7 + 2) / 3 = 3 runs. What is missing is
    // counted anew each round, as one round may make less than was asked.
    repeatUntil(
        formatText("make %d", goods), [&] { return held(goods) >= amount; },
        [&] { produce(maker->getObjID(), (amount - held(goods) + yield - 1) / yield); }, 2 * amount);
}

void Farmer::letWither(int crop)
{
    sow(crop, 1);
    tend(crop);
    // Waits for twice the time to grow and expire, so that the crop is surely past its end. The
    // last tend() then clears it.
    town_.wait(2 * (record(crop)->getTime_growth() + record(crop)->getTime_expire()));
    closeWindows();
    tend(crop);
}

// ---------------------------------------------------------------- Gold and experience

void Farmer::openGoods(int goods)
{
    pressTool("gnv_ex_btnStorage_D");
    press("inven_Menu_Tab_01");
    // The goods are found by the file name of their picture and not by a label.
    pressInList(formatText("%d@2x.png", goods));
}

// Sells all goods of this kind.
void Farmer::sell(int goods)
{
    openGoods(goods);
    if (!town_->shows("sell_storage_btnSell_D")) press("sell_Menu_Tab_01");
    // Drags the slider to the right to choose the whole amount. It is optional, as the window may
    // have none.
    if (Node* thumb = town_->find("storageSell_btnScroll_D")) slide(pixelOf(thumb), {350, 0});
    press("sell_storage_btnSell_D");
    town_->step(1);
    closeWindows();
}

void Farmer::earn(int price)
{
    constexpr int kSeedMoney = 500;
    // The reserve stays on top of the price, so that the farmer can still buy seed after the
    // purchase. It is 500 up to level 10 and 2000 at level 20.
    int reserve = std::max(kSeedMoney, level() * level() * 5);
    repeatUntil(
        formatText("earn %d gold", price), [&] { return gold() >= price + reserve; }, [&] { growAndSell(); });
}

// Buys cash in the store. Purchases cost no real money here.
void Farmer::buyCash(int amount)
{
    // `amount` is the balance to reach, not what is added: a farmer with 100 cash who asks for 10
    // buys nothing.
    repeatUntil(
        "buy cash", [&] { return dataManager()->getUserCash() >= amount; },
        [&] {
            openShop({"Shop_Menu_Tab_08", "shop_cash_subMenu_01"});
            pressInList("120 cash");
            press(kOk);
            town_->step(1);
        });
}

// Fills the fields with the most profitable crop, and sells the harvest.
void Farmer::growAndSell()
{
    // Lifts the quest's limit while the crop is grown, and puts it back at the end for the caller.
    int forQuest = std::exchange(questLevel_, 0);
    // The required level stands in for profit: the crop with the highest one that the farmer may
    // buy is chosen.
    Ref<MapObj> crop =
        bestOnSale([](auto& item) { return item.getObjType() == otCrop ? item.getReq_level() : 0; });
    produce(crop->getObjID(), int(objects(isField).size()));
    sell(crop->getProduct_id());
    questLevel_ = forQuest;
}
