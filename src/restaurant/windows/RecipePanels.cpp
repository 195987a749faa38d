/*
 * Builds the two panels that explain a recipe: one with its ingredients, rewards and time, the
 * other with the conditions for opening it and the button that does so. Both are returned without
 * a parent, for the caller to place, and are null when their background picture is missing. The
 * button only reports through the given call whether everything was met, so the caller decides
 * what a tap does.
 */
#include "restaurant/windows/RecipePanels.h"

#include <ranges>

#include "data/codes/texts/House.h"
#include "data/codes/texts/Restaurant.h"
#include "data/store/DataManager.h"
#include "restaurant/model/ReceiptItem.h"
#include "ui/kit/TimeTexts.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/Purchase.h"

namespace {

constexpr Color kGrey{119, 119, 119}, kDarkGrey{68, 68, 68};

// The word for a missing condition is shrunk to 80 wide, which keeps it clear of its neighbour, as
// the villagers stand 90 apart.
void addVerdict(Node* panel, bool met, Spot middle)
{
    if (met)
        place(panel, "noitce_check@2x.png", middle, Anchor::kMiddle, 1);
    else
        shrinkInto(addOutlinedLabel(panel, localeText(Text::kMissing), middle,
                                    {.size = 20, .edge = Ink::kShort}, Anchor::kMiddle, 1),
                   {80, 30});
}

// Entries without an id are unused places. Drawing and the choice of the low panel both go through
// this filter, so they agree on whether there are villagers.
auto villagersOf(const ReceiptRequire& conditions)
{
    return conditions.getVillagers() |
           std::views::filter([](auto& villager) { return !villager.id.empty(); });
}

void addVillagers(Node* panel, const ReceiptRequire& conditions)
{
    constexpr float kApart = 90, kWidth = 66;
    float x = 57;
    for (auto& villager : villagersOf(conditions)) {
        // Faces are brought to the same width of 66 and stand at 57, 147 and 237. The verdict is
        // drawn even if a face has no picture.
        if (Sprite* face =
                place(panel, formatText("VillagerItem_%s.png", villager.id), fromTop(x, 14), Anchor::kTop))
            face->setScale(kWidth / face->getContentSize().width);
        addVerdict(panel, villager.met, fromTop(x, 96));
        x += kApart;
    }
}

// `top` is the upper edge of its field.
void addEarlierRecipe(Node* panel, const ReceiptRequire& conditions, float top)
{
    const auto& earlier = conditions.getReceipt();
    // An empty description means that no earlier recipe is needed, whatever the id says. The text
    // then gets a height of 54 instead of 26, since no line with a level follows below it.
    const int id = earlier.description.empty() ? 0 : toInt(earlier.id);
    const LabelStyle name{.size = 22, .width = 176, .color = kBlack, .height = id ? 26.0f : 54};
    if (id) {
        addLabel(panel, dataManager()->getLocaleItemName(id), fromTop(24, top + 4), name);
        addLabel(panel, localeText(Text::kRecipeAtLevel, conditions.getReceiptStep()), fromTop(24, top + 31),
                 {.size = 20, .width = 116, .color = kGrey});
    } else {
        addLabel(panel, localeText(Text::kNoOtherRecipeNeeded), fromTop(24, top + 29), name, Anchor::kLeft);
    }
    addVerdict(panel, earlier.met, fromTopRight(56, top + 29));
}

}  // namespace

Ref<Node> makeRecipeDetails(const ReceiptItem& recipe)
{
    Ref<Sprite> panel = picture("rest_list_detail_bg1@2x.png");
    if (!panel) return {};
    const int ingredients = recipe.getFoodInfo()->count();
    // More than three ingredients move closer together to fit: three start at 12, 106 and 196,
    // four at 12, 82, 148 and 216. The second is always shifted by 2.
    const float apart = ingredients > 3 ? 68 : 92;
    for (int i = 0; i < ingredients; ++i) {
        place(panel.get(), filling(goodsPicture(toInt(recipe.getFoodInfo()->textAt(i))), kGoodsBox),
              fromTop(12 + apart * float(i) + (i == 1 ? 2 : 0), 14), Anchor::kTopLeft, 10);
    }
    addValue(panel, UIIcon::kGoldGain, getCurrencyFormat(recipe.getCompleteGold()), fromTop(14, 88),
             {.color = kDarkGrey});
    addValue(panel, UIIcon::kProductTime, convertSecToGenerateHMS(recipe.getCookTime()), fromTop(134, 88),
             {.width = 92, .color = kDarkGrey, .height = 26});
    addLabel(panel, " Exp:", {14, 28}, {.color = kGrey}, Anchor::kLeft);
    addLabel(panel, getCurrencyFormat(recipe.getCompleteEXP()), {180, 28},
             {.size = 32, .width = 104, .align = Align::Right, .color = kBlack}, Anchor::kRight);
    return panel;
}

Ref<Node> makeRecipeConditions(ReceiptItem& recipe, Call<bool> open)
{
    // Has to run before the conditions are read, so that the verdicts and the button show the
    // updated state.
    recipe.updateRequire();
    const ReceiptRequire& conditions = *recipe.requireOpenCondition();
    // Without villagers the panel is lower, so that the dish can be seen.
    const bool isLow = villagersOf(conditions).empty();
    Ref<Sprite> panel = picture(isLow ? "rest_list_detail_bg2_low@2x.png" : "rest_list_detail_bg2@2x.png");
    if (!panel) return {};
    addVillagers(panel, conditions);
    addEarlierRecipe(panel, conditions, isLow ? 12 : 116);

    // Kept apart from ready because it also colours the price: if only the town is missing, the
    // button is grey but the price stays brown.
    const bool hasGold = canPay({Currency::Gold, recipe.getBuyGold()});
    const bool ready = recipe.hasEnoughRequire() && hasGold && ownsTown(recipe.getTownIndex());
    // Even the grey button makes the call, with false. The value is fixed when the panel is built,
    // so gold earned later counts only in a new panel.
    auto* button = addButton(panel, panel.get(),
                             {.name = "rest_list_detail_btnOpen",
                              .at = {Anchor::kBottom, {0, 16}},
                              .call = [=] { open(ready); },
                              .anchor = Anchor::kBottom,
                              .grey = !ready});
    addLabel(button, getCurrencyFormat(recipe.getBuyGold()), {100, 34},
             {.size = 20, .width = 100, .align = Align::Centre, .color = hasGold ? Ink::kBrown : Ink::kShort},
             Anchor::kMiddle);
    return panel;
}
