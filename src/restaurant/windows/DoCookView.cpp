/*
 * Builds the dialog of one recipe and carries out its buttons. show draws the main panel and then
 * the side panels; initStuff and addVillagers draw their part and also report whether the player
 * has enough, which decides if the cook button works. A running cook gets a countdown and a finish
 * button instead. The strip and the right panel each ask ingredients for the current stock, so no
 * count is kept between them, and refresh can simply clear the dialog and run show again.
 */
#include "restaurant/windows/DoCookView.h"

#include "data/codes/CookCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/House.h"
#include "data/codes/texts/Restaurant.h"
#include "data/codes/texts/Town.h"
#include "data/records/Buff.h"
#include "data/records/VilBuffData.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "data/util/TimeUnits.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "restaurant/model/CookManager.h"
#include "restaurant/model/CookingItem.h"
#include "restaurant/model/ReceiptItem.h"
#include "restaurant/windows/CookMenuItem.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/TimeTexts.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/NarrowScreen.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr Spot kMainButton{Anchor::kBottom, {0, 18}};
constexpr int kStripTag = 3423, kTimeLeftTag = 234;
constexpr float kFacts = 186;  // distance of the lines with time and rewards from the bottom
constexpr const char* kUniqueBadge = "rest_list_cook_labelUnique@2x.png";

// Adds a heading, and the gold and experience of one of the recipe's steps.
void addStep(Node* panel, const ReceiptItem& recipe, int step, float top, const OutlineStyle& heading,
             Color color)
{
    addOutlinedLabel(panel, localeText(Text::kLevel, step), fromTopRight(18, top), heading,
                     Anchor::kTopRight);
    // Null when the recipe has no data for this step; the icons then stand without amounts. The
    // gold is shown with the sale buff applied, the experience as it is stored.
    const ReceiptUpgrade* pay = recipe.getupgraderecipeStep(step);
    const std::pair<UI_ICON_TYPE, int> lines[] = {
        {UIIcon::kGoldGain, pay ? withBuff(pay->getGold(), kBuffSaleGold) : 0},
        {UIIcon::kExperience, pay ? pay->getExp() : 0}};
    // The two rows land 46 and 78 below top, so a heading at 150 has its rows at 196 and 228.
    float y = top + 14;
    for (auto [icon, amount] : lines) {
        y += 32;
        if (Sprite* mark = place(panel, _createIcon(icon, {}), fromTop(40, y), Anchor::kMiddle))
            mark->setScale(0.7f);
        if (pay)
            addLabel(panel, getCurrencyFormat(amount), fromTop(64, y), {.size = 22, .color = color},
                     Anchor::kLeft);
    }
}

}  // namespace

// A null running cook makes this the dialog that starts the dish. The card is held weakly, because
// the list can be rebuilt without it while the dialog is open; the recipe and the cook are kept
// alive by their Refs.
DoCookView::DoCookView(MapObj* recipe, Node* cell, CookingItem* running)
    : recipe_(as<ReceiptItem>(recipe)), cell_(as<CookMenuItem>(cell)), cook_(running)
{}

// Defined here because the header only declares ReceiptItem and CookingItem, while releasing the
// Refs to them needs the complete types.
DoCookView::~DoCookView() = default;

void DoCookView::show()
{
    ModalView::init("rest_list_cook_main_bg@2x.png");
    panel()->setPositionY(panel()->getPosition().y - 24);
    shrinkOnNarrowScreen(panel());
    addButton(
        panel(), this,
        {"C_btnClose", fromTopRight(14, 14), &DoCookView::DoCloseButton, Anchor::kMiddle, CookTag::kClose},
        2);
    // Without a recipe the dialog keeps just its frame and close button. The code below relies on
    // this check and uses recipe_ directly.
    if (!recipe_) return;
    addOutlinedLabel(panel(), dataManager()->getLocaleItemName(recipe_->getID()), {Anchor::kTop, {0, -16}},
                     {.width = 260, .align = Align::Centre, .height = 28}, Anchor::kTop);
    addDishPicture(panel(), *recipe_, {Anchor::kTop, {0, -56}});
    addStars(panel(), *recipe_, {Anchor::kTop, {0, -54}});

    // Both calls also draw, so they run before their results are combined. Written as initStuff()
    // && addVillagers(), a missing ingredient would leave the villagers undrawn.
    const bool hasIngredients = initStuff(), hasVillagers = addVillagers();
    if (cook_)
        addFinishButton();
    else
        addCookButton(hasIngredients && hasVillagers);
    ExtensionLeft();
    if (auto goods = goodsToBuy(); !goods.empty()) ExtensionRigtht(goods);
}

// Rebuilding everything brings the amounts, the cook button and the right panel in line with the
// new stock together. An ingredient that is no longer short also loses its row on the right.
void DoCookView::refresh()
{
    removeAllChildren();
    show();
}

// ---------------------------------------------------------------- The main panel

std::vector<DoCookView::Ingredient> DoCookView::ingredients() const
{
    std::vector<Ingredient> all;
    // Two parallel arrays: the count at an index belongs to the id at the same index. A count
    // below 1 is raised to 1, so an ingredient the player doesn't hold is always short.
    const Array *ids = recipe_->getFoodInfo(), *counts = recipe_->getFoodCountInfo();
    for (int i = 0; i < ids->count(); ++i)
        all.push_back({.id = toInt(ids->textAt(i)),
                       .needed = std::max(1, toInt(counts->textAt(i))),
                       .held = dataManager()->existItemInInven(ids->textAt(i))});
    // Ties each item on sale to the ingredient with the same id, which is what later gives it a
    // badge and a row for buying. The leading :: is needed because the local vector hides the
    // function of that name.
    for (auto& goods : ::all<MapObj>(recipe_->getUniqueFoodInfo()))
        std::ranges::find(all, goods->getObjID(), &Ingredient::id)->sold = goods;
    return all;
}

bool DoCookView::initStuff()
{
    constexpr float kSlot = 78;
    constexpr int kMostShown = 999;
    Node* strip = place(panel(), pictureOrBlank("rest_list_cook_main_stuff@2x.png"), fromTop(22, 256),
                        Anchor::kTopLeft, 1);
    strip->setTag(kStripTag);
    bool hasAll = true;
    float x = kSlot / 2;
    for (const Ingredient& each : ingredients()) {
        // Slots are 78 wide with their middles at 39, 117 and 195. The first is not beyond 78 and
        // gets no plus; the others get one on their left border, at 78 and 156.
        if (x > kSlot)
            place(strip, "rest_list_cook_main_stuff+@2x.png", fromTop(x - kSlot / 2, 40), Anchor::kMiddle, 1);
        if (each.isShort()) {
            // A missing ingredient becomes a button to the market, one in stock stays a plain
            // picture. The button is silent because openMarketView plays the click itself, once it
            // knows that the tap counts.
            hasAll = false;
            fitInto(addButton(strip, this,
                              {.name = dataManager()->getAssetFilePath(formatText("%d@2x.png", each.id)),
                               .at = fromTop(x, 40),
                               .call = &DoCookView::openMarketView,
                               .anchor = Anchor::kMiddle,
                               .sound = kSilent}),
                    {66, 70});
        } else {
            fitInto(place(strip, goodsPicture(each.id), fromTop(x, 40), Anchor::kMiddle), {66, 70});
        }
        // Only the text is capped: 1500 held of 3 needed reads 999/3, while isShort compares the
        // real numbers. The shrinking below keeps a long text inside its own slot.
        auto* amount = addOutlinedLabel(
            strip, formatText("%d/%d", std::min(each.held, kMostShown), each.needed), {x, 14},
            {.size = 22, .edge = each.isShort() ? Ink::kShort : Ink::kBrown}, Anchor::kMiddle, 1);
        shrinkInto(amount, {kSlot, 30});
        if (each.sold) place(strip, kUniqueBadge, fromTop(x + 24, 14), Anchor::kMiddle, 1);
        x += kSlot;
    }
    return hasAll;
}

// A recipe that needs exactly as many villagers as are free can still be cooked; with one too few
// the number turns red.
bool DoCookView::addVillagers()
{
    constexpr float kMiddle = 388;
    const int needed = recipe_->getVillagerCount();
    const bool enough = cookManager()->getFreeVillagerCnt() >= needed;
    place(panel(), _createIcon(UIIcon::kVillager, {}), fromTop(kMiddle, 260), Anchor::kTop);
    addLabel(panel(), localeText(Text::kNumber, needed), fromTop(kMiddle, 298),
             {.size = 28, .width = 72, .align = Align::Centre, .color = enough ? kBlack : Ink::kRed},
             Anchor::kTop);
    addLabel(panel(), localeText(Text::kDishHelpers), fromTop(kMiddle, 328),
             {.size = 22, .width = 84, .align = Align::Centre, .height = 22}, Anchor::kTop);
    return enough;
}

void DoCookView::addCookButton(bool canCook)
{
    addValue(panel(), UIIcon::kProductTime, convertSecToGenerateHMS(recipe_->getCookTime()), {24, kFacts});
    addValue(panel(), UIIcon::kGoldGain, getCurrencyFormat(recipe_->getCompleteGold()), {24, kFacts - 44});
    addValue(panel(), UIIcon::kExperience, getCurrencyFormat(recipe_->getCompleteEXP()), {236, kFacts - 44});
    Button<DoCookView> button{.name = "rest_list_cook_main_btnCook",
                              .at = kMainButton,
                              .anchor = Anchor::kBottom,
                              .grey = !canCook,
                              .sound = canCook ? kClickSound : kSilent};
    // When something is missing the button is not just grey: it has no call and no sound, so a tap
    // on it does nothing.
    if (canCook) button.call = &DoCookView::DoCook;
    addButton(panel(), this, button);
}

void DoCookView::addFinishButton()
{
    addValue(panel(), UIIcon::kProductTime, localeText(Text::kTimeLeft), {24, kFacts - 22});
    remaining_ = addLabel(panel(), "", fromBottomRight(20, kFacts - 42),
                          {.width = 200, .align = Align::Centre}, Anchor::kRight);
    remaining_->setTag(kTimeLeftTag);
    // A negative price means that the dish can't be finished early, so only the time left is
    // shown. A price of 0 still gets a button.
    if (const int price = recipe_->getCompleteNowPrice(); price >= 0) {
        auto* finish = addButton(panel(), this,
                                 {.name = "makeNow_btnFinish",
                                  .at = kMainButton,
                                  .call = [this, price] { askToFinish(cook_, price); },
                                  .anchor = Anchor::kBottom});
        addLabel(finish, formatText("%d", price), {100, 38}, {.color = Ink::kCashPrice}, Anchor::kMiddle);
    }
    schedule(&DoCookView::CookTime, 1);
    // Fills the label at once instead of leaving it empty until the first tick. When the time is
    // already over this is left to the timer, because CookTime would close the dialog while show
    // is still building it.
    if (secondsLeft(*cook_) >= 0) CookTime();
}

// Runs every second. At 0 the time is still shown; the dialog closes on the first tick below 0.
void DoCookView::CookTime()
{
    const int64_t left = secondsLeft(*cook_);
    if (left < 0) return DoCloseButton();
    // From a day on, cookTimeText is not used and the text has days and whole hours: 90000 seconds
    // give 1 day followed by 1.
    remaining_->setString(
        left < kDay ? cookTimeText(left)
                    : formatText("%s %d", localeText(Text::kDays, left / kDay), left % kDay / kHour));
}

// ---------------------------------------------------------------- The side panels

// The side panel is hidden behind the main panel at first, and then slides out.
Node* DoCookView::slideOutAt(const char* picture, Side side)
{
    const bool left = side == Side::Left;
    // The order of -1 draws the wing behind the panel. It starts flush with the panel's edge on
    // its side and moves out by exactly its own width, so it ends up right beside the panel.
    Node* wing = place(panel(), pictureOrBlank(picture), left ? Spot{0, 42} : fromBottomRight(0, 42),
                       left ? Anchor::kBottomLeft : Anchor::kBottomRight, -1);
    wing->runAction(moveBy(0.3f, {(left ? -1 : 1) * wing->getContentSize().width, 0}));
    return wing;
}

void DoCookView::ExtensionLeft()
{
    Node* wing = slideOutAt("rest_list_cook_up_bg@2x.png", Side::Left);
    const auto progress = recipe_->getStepProgress();
    // No progress means that there is no further step to work towards; the gauge is left out and
    // the label says that the recipe is mastered.
    if (progress) {
        auto gauge = make<ProgressBar>(pictureFile("rest_list_cook_up_gauge@2x.png"));
        if (place(wing, gauge, {Anchor::kTop, {0, -84}}, Anchor::kTop))
            gauge->setPercentage(float(progress->percent()));
        addLabel(wing, formatText("%d / %d", progress->done, progress->needed), {Anchor::kTop, {0, -110}},
                 {.size = 22, .width = 100, .align = Align::Centre}, Anchor::kTop);
    }
    addOutlinedLabel(wing,
                     progress ? formatText("%d%%", progress->percent()) : localeText(Text::kRecipeMastered),
                     {Anchor::kTop, {0, -48}},
                     {.size = 22,
                      .width = 188,
                      .align = Align::Centre,
                      .edge = {77, 53, 62},
                      .edgeWidth = 3,
                      .height = 60},
                     Anchor::kMiddle);

    const int step = recipe_->getUpgradeStep();
    addStep(wing, *recipe_, step, 150, {.size = 22}, Ink::kBrown);
    // The last step has no successor, so this returns before step + 1 is looked up.
    if (step >= ReceiptItem::kLastStep) {
        addLabel(wing, localeText(Text::kTopLevel), {Anchor::kTop, {0, -322}},
                 {.size = 22, .width = 160, .align = Align::Centre, .color = Ink::kDarkGreen},
                 Anchor::kMiddle);
        return;
    }
    const OutlineStyle next{.size = 22, .color = Ink::kPaleGreen, .edge = Ink::kOliveEdge};
    shrinkInto(addOutlinedLabel(wing, localeText(Text::kNextUpgradeLevel), fromTop(18, 272), next),
               {106, 30});
    addStep(wing, *recipe_, step + 1, 272, next, Ink::kDarkGreen);
}

// An ingredient has to be both short and on sale here. One that is short but not on sale can only
// be reached through the market button in the strip.
std::vector<Ref<MapObj>> DoCookView::goodsToBuy() const
{
    std::vector<Ref<MapObj>> goods;
    for (const Ingredient& each : ingredients()) {
        if (each.isShort() && each.sold) goods.push_back(each.sold);
    }
    return goods;
}

void DoCookView::ExtensionRigtht(const std::vector<Ref<MapObj>>& goods)
{
    constexpr float kRow = 162;
    Node* wing = slideOutAt("rest_list_cook_uni_bg@2x.png", Side::Right);
    for (int row = 0; row < std::ssize(goods); ++row) {
        // Copied as a Ref, because the button's call outlives the vector, which exists only while
        // show runs. Row 0 starts at 18, row 1 at 180.
        const Ref<MapObj> item = goods[size_t(row)];
        const float top = 18 + kRow * float(row);
        place(wing, filling(goodsPicture(item->getObjID()), {86, 90}), fromTop(16, top));
        place(wing, kUniqueBadge, fromTop(90, top + 12), Anchor::kMiddle, 1);
        addLabel(wing, dataManager()->getLocaleItemName(item->getObjID()), fromTop(112, top + 46),
                 {.size = 22, .width = 104, .height = 70}, Anchor::kLeft);
        auto* button = addButton(
            wing, this,
            {item->getBuy_hardcash() >= 1 ? "rest_list_cook_uni_btnBuy" : "rest_list_cook_uni_btnBuyGd",
             {Anchor::kTop, {0, -top - 92}},
             [this, item, row] { buy(item, row); },
             Anchor::kTop});
        // The sum stands for whichever price is set: 300 in one currency and 0 in the other show
        // 300. One side is widened first, so the addition can't overflow an int.
        addLabel(button, formatText("%d", int64_t{item->getBuy_gamecash()} + item->getBuy_hardcash()),
                 {78, 32}, {.size = 20, .width = 56, .align = Align::Centre, .color = Ink::kCashPrice},
                 Anchor::kMiddle);
    }
}

// ---------------------------------------------------------------- Buttons

void DoCookView::buy(MapObj* goods, int row)
{
    constexpr int kCashQuestion = 4, kGoldQuestion = 6, kShortOfCash = 8;
    const Price price = *priceOf(goods, {Currency::Cash, Currency::Gold});
    // The order is put together before the question opens, so what is sent has the same currency
    // as what the player was asked about.
    const Call<> send(
        this, [order = orderOf(*goods, price.currency)] { userState()->requestbuyStuff(order, nullptr); });
    // The first row uses question 4 or 6, every later row 5 or 7. Without the limit, a row further
    // down would run into the next tags, such as 8 for too little cash.
    const int later = std::min(row, 1);
    if (price.currency == Currency::Cash)
        askToPayCash(int(price.amount), send, kCashQuestion + later, kShortOfCash);
    else if (checkGold(price.amount))
        THAlertView::ask(localeText(Text::kSpendGold, getCurrencyFormat(price.amount)), send,
                         kGoldQuestion + later);
}

void DoCookView::DoCook()
{
    // The card does the cooking, from its animation to the request; if it is gone, the dialog only
    // closes. Closing comes last because nothing here may depend on the dialog afterwards.
    callIf(cell_.get(), &CookMenuItem::CookingAniStart);
    click();
    DoCloseButton();
}

void DoCookView::openMarketView()
{
    // Tutorial players and guests stay here. The check comes before the click, so their tap makes
    // no sound.
    if (gameManager()->isTutorial() || dataManager()->isGuestMode()) return;
    click();
    leaveRestaurant();
    uiManager()->openMarketView(InventoryTab::kMarket);
}

void DoCookView::DoCloseButton() { uiManager()->closeDoCooking(); }
