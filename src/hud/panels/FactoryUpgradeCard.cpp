/*
 * Draws the upgrade card of a production building and switches it between two views: the offer,
 * with prices and harvest gains, and the celebration after a purchase. Both views clear the
 * children and rebuild them from the factory's record, so nothing on the card has to be updated in
 * place. A tap on a price only reports the currency through buy_; whoever receives that call
 * carries out the purchase. After it, celebrate() plays its animation and ends by calling
 * offerNextStep() again.
 */
#include "hud/panels/FactoryUpgradeCard.h"

#include <optional>

#include "data/codes/TownCodes.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/util/SoundUtil.h"
#include "town/objects/TillhavenObject.h"
#include "ui/parts/Price.h"

namespace {

constexpr Color kGoldEdge{130, 72, 32};
constexpr OutlineStyle kStep{.size = 22, .width = 102, .height = 22};
constexpr OutlineStyle kNextStep{
    .size = 22, .width = 102, .color = Ink::kPaleGreen, .edge = Ink::kOliveEdge, .height = 22};

bool isThemePark(const MapObj& record) { return record.getObjType() == otThemePark; }

// Upgrade steps count from 0 in the record and from 1 on the screen.
std::string stepName(int step) { return localeText(Text::kLevel, step + 1); }

void addHarvest(Node* plate, const MapObj& record, int step, float down, Color color)
{
    // Theme parks have getters of their own for both gains, so the type decides which pair is
    // read.
    bool park = isThemePark(record);
    int gold = park ? record.getThemeParkHarvestGold(step) : record.getHarvestGold(step);
    int exp = park ? record.getThemeParkUpgradeExpHarvesting(step) : record.getUpgradeExpHarvesting(step);
    auto addGain = [&](const char* icon, float iconX, int amount, float amountX, int smallFrom) {
        if (auto* picture = place(plate, icon, fromTop(iconX, down))) picture->setScale(0.7f);
        addLabel(plate, getCurrencyFormat(amount), fromTop(amountX, down + 28),
                 {.size = amount < smallFrom ? 22.0f : 18.0f, .color = color}, Anchor::kBottomLeft);
    };
    // Long amounts get a smaller font: 999,999 gold is drawn at size 22 and 1,000,000 at 18, while
    // experience already changes at 10,000.
    addGain("C_StatusIcon_Gold+@2x.png", 8, gold, 38, 1'000'000);
    addGain("C_StatusIcon_exp+@2x.png", 124, exp, 156, 10'000);
}

// With a stored step of 2 the plate shows level 3 and its harvest, and below it level 4 when that
// is on offer. Otherwise the lower half says that the top level is reached.
void addSteps(Node* card, const MapObj& record, bool onOffer)
{
    int step = record.getUserUpgradeStep();
    Node* plate = place(card, pictureOrBlank("makeNow_up_bgIn@2x.png"), fromTop(16, 58));
    addOutlinedLabel(plate, stepName(step), fromTop(150, 12), kStep);
    addHarvest(plate, record, step, 46, Ink::kBrown);
    if (onOffer) {
        // A copy, because the heading needs more width than the level name in the same style.
        OutlineStyle header = kNextStep;
        header.width = 136;
        addOutlinedLabel(plate, localeText(Text::kNextUpgradeLevel), fromTop(8, 104), header);
        addOutlinedLabel(plate, stepName(step + 1), fromTop(150, 104), kNextStep);
        addHarvest(plate, record, step + 1, 138, Ink::kDarkGreen);
    } else {
        addLabel(plate, localeText(Text::kTopLevel), {Anchor::kTop, {0, -162}},
                 {.size = 22, .width = 180, .align = Align::Centre, .color = Ink::kDarkGreen, .height = 44},
                 Anchor::kBottom);
    }
}

// Without a price the button is disabled and has no text.
ImageItem* addPriceButton(FactoryUpgradeCard* card, Button<FactoryUpgradeCard> button,
                          std::optional<int> price, Currency currency, Color edge)
{
    button.greyWhenOff = true;
    ImageItem* item = addButton(card, card, button, 1);
    if (!item) return nullptr;
    // The price is tested before it is read, so a missing one disables the button without reaching
    // canPay.
    item->setEnabled(price && canPay({currency, *price}));
    if (!price) return item;
    OutlineStyle look{.size = 22, .width = 230, .align = Align::Centre, .edge = edge};
    // A price that the player cannot pay is still shown, but in grey.
    if (!item->isEnabled()) {
        look.color = {189, 189, 189};
        look.edge = {68, 50, 57};
    }
    addOutlinedLabel(item, getCurrencyFormat(*price), {Anchor::kTop, {0, -50}}, look, Anchor::kTop, 1);
    return item;
}

ActionRef badgeLanding()
{
    auto hop = [](float seconds, float up, float growth) {
        return together({moveBy(seconds, {0, up}), scaleBy(seconds, growth)});
    };
    // The growth factors cancel out in pairs: a badge at scale 2 swells to about 2.61, returns to
    // 2, swells to about 2.18 and returns to 2. The moves add up to 60 units upwards (78 - 16 + 6
    // - 8). Changing one factor alone would leave the badge at another size.
    return sequence({fadeIn(0.2f), easeIn(hop(0.3f, 78, 1.3030303f), 0.3f), hop(0.1f, -16, 0.76744187f),
                     hop(0.1f, 6, 1.0909091f), hop(0.1f, -8, 0.9166667f)});
}

}  // namespace

bool FactoryUpgradeCard::init(TillhavenObject* factory, Call<bool> buy)
{
    if (!Sprite::init(pictureFile("makeNow_up_bg@2x.png"))) return false;
    // Held weakly, so both views check for null before they read the record.
    factory_ = factory;
    buy_ = std::move(buy);
    offerNextStep();
    return true;
}

void FactoryUpgradeCard::offerNextStep()
{
    // Also clears away what celebrate() has left on the card.
    removeAllChildren();
    if (!factory_) return;
    const MapObj& record = *factory_->getMapObj();
    bool park = isThemePark(record);
    // A price of 0 counts as no price, and the cash price of a theme park is ignored. If the last
    // step is 3, a building at step 2 still gets an offer and one at step 3 does not.
    bool priced = record.getGoldUpgrade() != 0 || (!park && record.getCashUpgrade() != 0);
    bool onOffer = priced && record.getUserUpgradeStep() < lastUpgradeStep(record.getObjType());
    addPrices(record, onOffer);
    addSteps(this, record, onOffer);
}

void FactoryUpgradeCard::addPrices(const MapObj& record, bool onOffer)
{
    // Without an offer the price becomes nullopt, which gives a disabled button without text.
    auto offered = [&](int price) { return onOffer ? std::optional(price) : std::nullopt; };
    bool park = isThemePark(record);
    ImageItem* gold = addPriceButton(this,
                                     {park ? "makeNow_up_btnDouble" : "makeNow_up_btnGold", fromTop(16, 242),
                                      &FactoryUpgradeCard::onByGold},
                                     offered(record.getGoldUpgrade()), Currency::Gold, kGoldEdge);
    // A theme park has the gold button alone, with a coin added that is greyed together with the
    // button.
    if (!park) {
        addPriceButton(this, {"makeNow_up_btnSeed", fromTop(144, 242), &FactoryUpgradeCard::onBySeed},
                       offered(record.getCashUpgrade()), Currency::Cash, Ink::kDarkGreen);
    } else if (gold) {
        Node* coin =
            place(gold, priceIcon(Currency::Gold, !gold->isEnabled()), fromTop(68, 61), Anchor::kMiddle, 1);
        if (coin) coin->setScale(0.7f);
    }
}

void FactoryUpgradeCard::celebrate()
{
    if (!factory_) return;
    // Read after the purchase, so the record must already hold the new step when this method is
    // called.
    int step = factory_->getMapObj()->getUserUpgradeStep();
    removeAllChildren();
    SoundUtil::playSound("effect_UpgradeFactory");
    if (auto* glow = place(this, "makeNow_up_eff@2x.png", fromMiddle(0, 0), Anchor::kMiddle))
        glow->runAction(rotateBy(2, 360));

    // Runs from the action sequence after celebrate() has returned, which is why step is captured
    // by value.
    auto addCaptions = [this, step] {
        addOutlinedLabel(this, stepName(step), {Anchor::kTop, {0, -250}},
                         {.size = 22, .width = 102, .align = Align::Centre}, Anchor::kTop);
        addLabel(this, localeText(Text::kBetterRewards), {Anchor::kTop, {0, -288}},
                 {.size = 22, .width = 176, .align = Align::Centre, .height = 22}, Anchor::kTop);
    };
    // Picture number and caption are both one above the stored step: step 1 shows archive_up_g2
    // and level 2.
    Node* badge = place(this, pictureOrBlank(formatText("archive_up_g%d@2x.png", step + 1)),
                        fromMiddle(10, -54), Anchor::kMiddle);
    badge->setScale(2);
    badge->setOpacity(0);
    // The landing takes 0.8 seconds, then the captions appear, and after a pause of 1 second the
    // badge rises and fades for 0.3. The offer therefore returns after about 2.1 seconds.
    badge->runAction(sequence({badgeLanding(), call({this, addCaptions}), delay(1),
                               together({easeOut(moveBy(0.3f, {0, 30}), 0.3f), fadeOut(0.3f)}),
                               call({this, &FactoryUpgradeCard::offerNextStep})}));
}
