/*
 * Fills a small panel with what an item yields, how long that takes and what it brings. init picks
 * a background and a layout by the object's type, and the background has to exist first because
 * the lines are its children, measured from its upper edge. The lines take their texts from the
 * item's product in the DataManager. Landmarks work differently: a timer redraws their contents to
 * step through the upgrades.
 */
#include "ui/parts/ItemInfoPanel.h"

#include "data/codes/Languages.h"
#include "data/codes/TownCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TimeTexts.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/Price.h"

namespace {
constexpr Color kGrey{68, 68, 68}, kLightGrey{119, 119, 119};
}

ItemInfoPanel::ItemInfoPanel() = default;
ItemInfoPanel::~ItemInfoPanel() = default;

bool ItemInfoPanel::init(MapObj* item, bool fromStorage)
{
    item_ = item;
    // Without a valid item the panel stays empty, yet init succeeds. The same holds for object
    // types that the switch doesn't list.
    if (!item || item->getObjID() <= 0) return true;
    switch (item->getObjType()) {
        case otTree:
            setBackground("treeDetail_bg@2x.png", 26);
            DoInitialTree();
            break;
        case otShed:
        case otFactory:
        case otThemePark:
            setBackground("buildingDetail_bg@2x.png", 96);
            DoInitial();
            break;
        case otVault:
            setBackground("bankDetail_bg@2x.png", 96);
            DoInitialVault(fromStorage);
            break;
        case otLandMark:
            setBackground("Shop_Object_landMark_tooltip@2x.png", 112);
            DoInitialLandMark();
            // The call above shows the first step at once; the timer then shows the next one every
            // second.
            schedule(&ItemInfoPanel::DoInitialLandMark, 1);
            break;
    }
    return true;
}

void ItemInfoPanel::setBackground(const char* name, float top)
{
    background_ = place(this, pictureOrBlank(name), {15, top});
    setContentSize(background_->getContentSize());
}

void ItemInfoPanel::keepBelow(float y)
{
    // Only ever lowers the panel. The background has its own offset within the panel, so with y =
    // 300 and an offset of 96 the panel ends up at 204 or lower. An empty panel has no background
    // and stays where it is.
    if (background_) setPositionY(std::min(getPosition().y, y - background_->getPosition().y));
}

// ---------------------------------------------------------------- Kinds

void ItemInfoPanel::DoInitialTree()
{
    addTitle(background_.get(), productName(), 7, kBlack);
    addLine(UIIcon::kGoldGain, productPrice(), {66, 58});
    addLine(UIIcon::kProductTime, growthTime(), {66, 96});
    addExperience(183, 58);
}

void ItemInfoPanel::DoInitial()
{
    constexpr int kWordyLanguages[] = {Language::kChinese, Language::kJapanese, Language::kSpanish,
                                       Language::kTraditionalChinese, Language::kThai};
    addIngredients();
    addTitle(background_.get(), productName(), 10, kBlack);
    addLine(UIIcon::kGoldGain, productPrice(), {65, 128});
    // The time has to fit a width of 124, so languages with longer texts get a smaller font.
    addLine(UIIcon::kProductTime, growthTime(), {65, 166},
            std::ranges::count(kWordyLanguages, dataManager()->getLanguage()) > 0 ? 22 : 24);
    addExperience(184, 128);
}

void ItemInfoPanel::DoInitialVault(bool fromStorage)
{
    // A vault yields either a currency, shown with its name and amount, or an ordinary product,
    // shown with its selling price.
    if (auto currency = Coding::kProduct.decode(item_->getProductType())) {
        addTitle(background_.get(), currencyName(*currency), 7, kBlack);
        addLine(Coding::kGainIcon.encode(*currency), getCurrencyFormat(item_->getProduct_amount()),
                {66, 108});
    } else {
        addTitle(background_.get(), productName(), 7, kBlack);
        addLine(UIIcon::kGoldGain, productPrice(), {66, 108});
    }
    addTerm(fromStorage);
    addLine(UIIcon::kProductTime, growthTime(), {66, 146});
}

void ItemInfoPanel::DoInitialLandMark()
{
    // Small enough that a tall landmark, at double size, stays inside the panel.
    constexpr Size kStepBox{kObjectBox.width, 72};
    discard(shownStep_);
    // All contents of a step hang on this sheet, so one discard clears them at the next tick.
    // Otherwise the steps would be drawn over each other.
    auto sheet = make<Node>();
    sheet->setContentSize(getContentSize());
    shownStep_ = place(background_.get(), sheet, {0, 0}, Anchor::kBottomLeft);
    // If there is no data for the step, the sheet stays empty, but the counter below still moves
    // on.
    if (Ref<MapObj> step = dataManager()->getLandmarkUpgradeInfo(item_->getObjID(), nextStep_)) {
        Ref<Sprite> look = shopPicture(step->getRes_id());
        // Falls back to the goods picture if the shop has none for this step.
        place(sheet.get(), fitted(look ? look : goodsPicture(step->getObjID()), kStepBox, 2),
              {Anchor::kTop, {0, -152}}, Anchor::kBottom);
        addTitle(sheet, localeText(Text::kLevel, nextStep_), 148, kBlack);
        addTitle(sheet, getCurrencyFormat(step->getOption_eco()), 178, Ink::kGreen);
    }
    Ref<Array> steps = dataManager()->getLandmarkInfoList(item_->getObjID());
    // Wraps to 1, not 0, and before reaching the count: with four entries the panel goes through
    // 1, 2, 3 and then 1 again. With a missing or empty list it stays at 1.
    if (++nextStep_ >= (steps ? steps->count() : 0)) nextStep_ = 1;
}

// ---------------------------------------------------------------- Lines

void ItemInfoPanel::addTitle(Node* parent, const std::string& text, float down, Color color)
{
    addLabel(parent, text, fromTop(10, down),
             {.width = 252, .align = Align::Centre, .color = color, .height = 36});
}

void ItemInfoPanel::addLine(UI_ICON_TYPE icon, const std::string& text, Point at, float size)
{
    // The icons share one column, so at.x applies only to the text. The icon starts 4 higher than
    // the text: 54 for a text at 58.
    place(background_.get(), _createIcon(icon, {}), fromTop(20, at.y - 4));
    addLabel(background_.get(), text, fromTop(at.x, at.y),
             {.size = size, .width = 124, .color = kGrey, .height = 36});
}

void ItemInfoPanel::addExperience(float captionX, float down)
{
    constexpr int kLong = 10000;
    bool outgrown = isOutgrown(item_->getObjID(), dataManager()->getUserLevel());
    // An item that the player has outgrown is shown with 0 experience, whatever its record says.
    int experience = outgrown ? 0 : item_->getExp_harvesting();
    addLabel(background_.get(), "Exp:", fromTop(captionX, down),
             {.width = 82, .align = Align::Centre, .color = kLightGrey});
    // From five digits on the font is smaller, to fit the width of 82: 9999 uses 32, 10000 uses
    // 26.
    addLabel(
        background_.get(), std::to_string(experience), fromTop(180, down + 35),
        {.size = experience < kLong ? 32.0f : 26.0f, .width = 82, .align = Align::Centre, .color = kBlack});
}

void ItemInfoPanel::addIngredients()
{
    constexpr int kMost = 999;
    const Array *ids = item_->getFood_ids(), *counts = item_->getFood_counts();
    // The two lists run in parallel: the count at an index belongs to the ID at the same index.
    for (int i = 0; i < ids->count(); ++i) {
        int id = toInt(ids->textAt(i));
        // The columns are 88 apart, at 22, 110, 198 and so on. An ID of 0 sits 2 higher than the
        // rest.
        Sprite* icon = place(background_.get(), filling(goodsPicture(id), kGoodsBox),
                             fromTop(22 + 88 * float(i), id == 0 ? 38 : 40));
        // Skips only this ingredient. Its column stays empty, because the position depends on the
        // index.
        if (!icon) continue;
        Size size = icon->getContentSize();
        // Keeps the number short and above zero: 0 is shown as x1, 1500 as x999.
        int count = std::clamp(toInt(counts->textAt(i)), 1, kMost);
        addOutlinedLabel(background_.get(), "x" + getCurrencyFormat(count),
                         icon->getPosition() + Point{size.width / 2 - 15, -size.height / 2},
                         {.width = size.width, .align = Align::Centre}, Anchor::kTop, 10);
    }
}

// Shows how long a vault lasts, or how much time is left for a vault from the storage.
void ItemInfoPanel::addTerm(bool fromStorage)
{
    // Only the time left of a stored vault can be urgent, which changes the outline. The full term
    // of an unplaced offer never is.
    auto [text, urgent] =
        fromStorage
            ? termText(item_->getExpireTime() / 1000)
            : TermText{localeText(Text::kLasts, Util::remainTimeString(0, item_->getValidityTerm())), false};
    addOutlinedLabel(background_.get(), text, {Anchor::kTop, {0, -52}},
                     {.width = 400,
                      .align = Align::Centre,
                      .color = Ink::kCream,
                      .edge = urgent ? Ink::kShort : Ink::kBrown},
                     Anchor::kTop);
}

std::string ItemInfoPanel::productName() const
{
    return dataManager()->getLocaleItemName(item_->getProduct_id());
}

std::string ItemInfoPanel::productPrice() const
{
    Ref<MapObj> product = dataManager()->getObjectInfoByID(item_->getProduct_id());
    // If the product is unknown the text is empty, while addLine still adds the icon.
    return product ? getCurrencyFormat(product->getSell_gamecash()) : "";
}

std::string ItemInfoPanel::growthTime() const
{
    return dataManager()->convertSecToHMS(item_->getTime_growth());
}
