/*
 * Works out what an object costs to upgrade, what it sells for, and how much extra experience and
 * gold its upgrade step adds to a harvest. Whether the object is sold for gold or for cash picks
 * the table of upgrade prices and bonuses, and bonuses also depend on the required level. Methods
 * that take a step compute for that step; those without one get it from getUserUpgradeStep, and
 * the harvest ones then choose the theme park tables by object type. Fractions are rounded up in
 * single precision and then limited to the range of int.
 */
#include <algorithm>
#include <cmath>
#include <span>

#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"

namespace {

constexpr int kBands = 6;  // bands of the object's required level: up to 10, 20, 30, 40, 50, and above

// Caps for theme parks alone, applied after the rounding; the bonuses from kExp and kGold have
// none.
constexpr int kMostThemeParkExp = 99999;
constexpr int kMostThemeParkGold = 9999999;

// The price of an upgrade: the factor for the object's value in gold, one for each step
constexpr double kGoldUpgrade[] = {1.5, 2, 3, 3.5, 4, 4.5, 5, 5.5, 6};
// The value in gold of a cash object is its cash price times kGoldPerCash: at 5 cash it is worth
// 50,000, so its first upgrade costs 1.2 × 50,000 = 60,000 gold.
constexpr double kGoldUpgradeOfCash[] = {1.2, 1.5, 2, 2.2, 2.5, 3, 3.2, 3.5, 4};
constexpr int kCashUpgrade[] = {5, 10, 20};
constexpr int kCashUpgradeOfCash[] = {10, 15, 25};
constexpr double kResale = 0.2;
constexpr double kGoldPerCash = 10000;

// The bonus on a harvest as a share of the harvest, by level band and upgrade step (from 1). Objects sold for
// gold (ofGold) and for cash (ofCash) have separate tables.
template <int Steps>
struct Bonus {
    double ofGold[kBands][Steps];
    double ofCash[kBands][Steps];
};

constexpr Bonus<kFactoryUpgrades> kExp = {
    {{0.05, 0.1, 0.2},
     {0.05, 0.1, 0.25},
     {0.1, 0.2, 0.3},
     {0.1, 0.25, 0.4},
     {0.15, 0.3, 0.5},
     {0.15, 0.3, 0.6}},
    {{0.05, 0.1, 0.25},
     {0.1, 0.2, 0.3},
     {0.1, 0.25, 0.4},
     {0.15, 0.3, 0.5},
     {0.15, 0.3, 0.6},
     {0.2, 0.4, 0.8}},
};

constexpr Bonus<kFactoryUpgrades> kGold = {
    {{0.1, 0.2, 0.4}, {0.15, 0.3, 0.75}, {0.3, 0.6, 0.9}, {0.3, 0.75, 1.2}, {0.6, 1.2, 2}, {0.6, 1.2, 2.4}},
    {{0.1, 0.2, 0.5}, {0.3, 0.6, 0.9}, {0.3, 0.75, 1.2}, {0.45, 0.9, 1.5}, {0.6, 1.2, 2.4}, {0.8, 1.6, 3.2}},
};

constexpr Bonus<kThemeParkUpgrades> kThemeParkExp = {
    {{0.05, 0.1, 0.15, 0.2, 0.25, 0.3, 0.4, 0.5, 0.6},
     {0.1, 0.15, 0.2, 0.25, 0.3, 0.4, 0.5, 0.6, 0.7},
     {0.1, 0.2, 0.25, 0.3, 0.4, 0.5, 0.6, 0.7, 0.8},
     {0.15, 0.25, 0.3, 0.4, 0.5, 0.6, 0.7, 0.8, 0.9},
     {0.15, 0.3, 0.4, 0.5, 0.6, 0.7, 0.8, 0.9, 0.95},
     {0.2, 0.4, 0.5, 0.6, 0.7, 0.8, 0.9, 0.95, 1}},
    {{0.05, 0.1, 0.25, 0.3, 0.4, 0.5, 0.6, 0.7, 0.75},
     {0.1, 0.2, 0.3, 0.4, 0.5, 0.6, 0.7, 0.75, 0.8},
     {0.1, 0.25, 0.4, 0.5, 0.6, 0.7, 0.75, 0.8, 0.9},
     {0.15, 0.3, 0.5, 0.6, 0.7, 0.75, 0.8, 0.9, 1},
     {0.15, 0.3, 0.6, 0.7, 0.75, 0.8, 0.9, 1, 1.1},
     {0.2, 0.4, 0.7, 0.75, 0.8, 0.9, 1, 1.1, 1.2}},
};

constexpr Bonus<kThemeParkUpgrades> kThemeParkGold = {
    {{0.1, 0.2, 0.3, 0.4, 0.5, 0.6, 0.7, 0.8, 0.9},
     {0.3, 0.5, 0.7, 0.9, 1.05, 1.2, 1.3, 1.4, 1.5},
     {0.3, 0.6, 0.8, 1.1, 1.4, 1.6, 1.8, 2, 2.2},
     {0.3, 0.6, 0.8, 1.2, 1.6, 2, 2.4, 2.8, 3.2},
     {0.6, 0.8, 1.2, 1.6, 2, 2.4, 2.8, 3.2, 3.6},
     {0.6, 1.2, 1.8, 2.2, 2.7, 3.2, 3.6, 4.1, 4.5}},
    {{0.1, 0.2, 0.4, 0.5, 0.6, 0.7, 0.8, 0.9, 1},
     {0.3, 0.6, 0.9, 1, 1.2, 1.4, 1.6, 1.8, 2},
     {0.3, 0.75, 1.2, 1.5, 1.8, 2.1, 2.4, 2.7, 3},
     {0.45, 0.9, 1.5, 2, 2.4, 2.8, 3.2, 3.6, 4},
     {0.6, 1.2, 2.4, 2, 2.4, 2.8, 3.2, 3.6, 4},
     {0.8, 1.5, 2, 2.5, 3, 3.5, 4, 4.5, 5}},
};

// Converts to single precision before rounding up: as a double, 50 × 1.1 is slightly above 55 and would
// give 56.
float roundedUp(int base, double factor) { return std::ceil(float(base * factor)); }

// The cash price isn't looked at, so an object with both prices counts as sold for gold.
bool costsGold(const MapObj& object) { return object.getBuy_gamecash() > 0; }

// Affects prices only: a first building gets an upgrade price of 0 in gold and in cash, while
// bonus still honours its step.
bool canUpgrade(const MapObj& object) { return !isFirstBuilding(object.getObjID()); }

// The step picks the column and the required level the row. A gold object of level 25 falls in
// band 2; at step 2 with kExp its share is 0.2, so a base of 33 gives 6.6, rounded up to 7. A step
// outside the table gives 0.
template <int Steps>
int bonus(const MapObj& object, int base, int step, const Bonus<Steps>& shares)
{
    if (step < 1 || step > Steps) return 0;
    int band = 0;
    while (band < kBands - 1 && !object.isLowLevelThen(10 * (band + 1))) ++band;
    return cutToInt(roundedUp(base, (costsGold(object) ? shares.ofGold : shares.ofCash)[band][step - 1]));
}

// The selling price of all products of one harvest.
int harvestWorth(const MapObj& object)
{
    // The result may be null, so the pointer is tested before the type. A product has upgrade step
    // 0, which makes getSell_gamecash return its stored price.
    auto product = MapObj::mapObjWithID(object.getProduct_id());
    if (!product || !product->isProduct()) return 0;
    // Multiplied as double because the product of two ints could overflow before cutToInt limits
    // it.
    return cutToInt(double(product->getSell_gamecash()) * object.getProduct_amount());
}

}  // namespace

int MapObj::getUserUpgradeStep() const
{
    // Sheds, factories and theme parks are held within their tables. The house, landmarks, recipes
    // and house skins return the stored step unchecked, so the methods that use it as an index
    // test the range themselves. For other types the stored step is ignored.
    switch (getObjType()) {
        case otShed:
        case otFactory:
            return std::clamp<int>(def_.upgradeStep, 0, kFactoryUpgrades);
        case otThemePark:
            return std::clamp<int>(def_.upgradeStep, 0, kThemeParkUpgrades);
        case otMyHouse:
        case otLandMark:
        case otRecipe:
        case otHouseSkin:
            return def_.upgradeStep;
        default:
            return 0;
    }
}

int MapObj::getAmountByGold() const
{
    // Above 214,748 cash the product exceeds int and stays at 2,147,483,647.
    return costsGold(*this) ? getBuy_gamecash() : cutToInt(getBuy_hardcash() * kGoldPerCash);
}

int MapObj::getGoldUpgrade(int step) const
{
    // Both arrays must keep the same length: with different lengths they would decay to pointers
    // here and the span could not be deduced.
    std::span factors = costsGold(*this) ? kGoldUpgrade : kGoldUpgradeOfCash;
    // The index is the step already reached, so step 0 gives the price of the first upgrade. Past
    // the last factor there is no price, and the result is 0.
    if (!canUpgrade(*this) || step < 0 || size_t(step) >= factors.size()) return 0;
    return cutToInt(roundedUp(getAmountByGold(), factors[size_t(step)]));
}

int MapObj::getGoldUpgrade() const
{
    constexpr int kDearest = 9'999'999;
    // The cap holds only for the object's own next step; the variant with an argument, which the
    // selling price uses, isn't capped.
    return std::min(getGoldUpgrade(getUserUpgradeStep()), kDearest);
}

int MapObj::getCashUpgrade(int step) const
{
    std::span prices = costsGold(*this) ? kCashUpgrade : kCashUpgradeOfCash;
    return canUpgrade(*this) && step >= 0 && size_t(step) < prices.size() ? prices[size_t(step)] : 0;
}

int MapObj::getSell_gamecash(int step) const
{
    // Objects that make no goods, and those not yet upgraded, sell for the price stored in the
    // definition.
    bool upgradable = makesGoods(getObjType());
    if (!upgradable || step < 1 || step > kThemeParkUpgrades) return def_.sellGold;
    int sum = cutToInt(roundedUp(getAmountByGold(), kResale));
    // Adds a fifth of each upgrade already paid, each share rounded up on its own. A gold object
    // bought for 1,000 at step 2 gives 200 + 400 + 300 = 900.
    for (int paid = step - 1; paid >= 0; --paid) {
        sum = cutToInt(float(sum) + roundedUp(getGoldUpgrade(paid), kResale));
    }
    return sum;
}

// The base comes from getExp_harvesting, so a guest above the level limit, whose experience is 0,
// gets no bonus either.
int MapObj::getUpgradeExpHarvesting(int step) const { return bonus(*this, getExp_harvesting(), step, kExp); }

int MapObj::getThemeParkUpgradeExpHarvesting(int step) const
{
    return std::min(bonus(*this, getExp_harvesting(), step, kThemeParkExp), kMostThemeParkExp);
}

int MapObj::getUpgradeExpHarvesting() const
{
    int step = getUserUpgradeStep();
    return getObjType() == otThemePark ? getThemeParkUpgradeExpHarvesting(step)
                                       : getUpgradeExpHarvesting(step);
}

int MapObj::getHarvestGold(int step) const
{
    // The early 0 spares the catalogue lookup in harvestWorth, which would run before bonus could
    // reject the step.
    return step == 0 ? 0 : bonus(*this, harvestWorth(*this), step, kGold);
}

int MapObj::getThemeParkHarvestGold(int step) const
{
    return step == 0 ? 0
                     : std::min(bonus(*this, harvestWorth(*this), step, kThemeParkGold), kMostThemeParkGold);
}

int MapObj::getHarvestGold() const
{
    int step = getUserUpgradeStep();
    return getObjType() == otThemePark ? getThemeParkHarvestGold(step) : getHarvestGold(step);
}
