/*
 * Measures visiting the cooking window's recipe tab when it lists 100 recipes, through the shared
 * visitList.
 */
#include "ListVisit.h"
#include "data/codes/CookCodes.h"
#include "data/store/DataManager.h"
#include "restaurant/model/CookManager.h"
#include "restaurant/model/ReceiptItem.h"
#include "ui/screens/UIManager.h"

namespace {

void aHundredRecipes(benchmark::State& state)
{
    constexpr int kRecipes = 100;
    testkit::Town town;
    const auto menu = cookManager()->getReceiptList();
    // Existing recipes serve as patterns for the added ones, so the menu can't be empty. The
    // second argument alternates between -1 and 0.
    for (int i = menu->count(); i < kRecipes; ++i)
        cookManager()->setReceipt(
            make<ReceiptItem>(menu->at<ReceiptItem>(i % menu->count()), i % 2 - 1, 0, 0, nullptr, nullptr));
    dataManager()->setCookMenuTab(CookTab::kRecipes);
    visitList(state, town, kRecipes, [] { uiManager()->openCookingView(); });
}
BENCHMARK(aHundredRecipes)->Unit(benchmark::kMillisecond);

}  // namespace
