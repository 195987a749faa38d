/*
 * Handles the confirming of a purchase on the field, with the price shown above the ring.
 * DoOkButton either places the object at once or asks first, when it costs cash or is an
 * otCookRoom. The busy flag stays set while the question is open. A yes in callbackTHAlertView
 * places the object; another answer goes through backKeyAlertViewCloseState, which clears the flag
 * so that the player can go on.
 */
#include "hud/ring/ObjectPlacePanel.h"

#include "data/codes/texts/Restaurant.h"
#include "data/codes/texts/Shop.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/rules/UserStateManager.h"
#include "town/objects/ObjectRules.h"
#include "town/objects/TillhavenObject.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

using namespace ObjectMenu;

namespace {

enum AlertTag { kConfirmCash = 78625, kConfirmRestaurant = 78626 };

}  // namespace

// After a purchase, the next copy waits beside the first one. Its price tells that it isn't bought yet; the
// number tells how many the player has. Floor tiles have none, as those in the town aren't counted.
void ObjectPlacePanel::DoInitialMenu(const MapObj& record)
{
    ObjectMenuPanel::DoInitialMenu(record);
    const auto price = priceOf(&record, {Currency::Cash, Currency::Hearts, Currency::Gold});
    if (!price || record.isScenery()) return;
    Node* tag = place(this, "edit_circlePrice_bg@2x.png", {0, 170}, Anchor::kMiddle);
    if (!tag) return;
    addPrice(tag, *price, {.icon = {6, 42}, .amount = {92, 22}, .width = 96});
    const int owned = record.getObjType() == otTile ? 0 : dataManager()->countLimitItem(&record);
    if (owned <= 0) return;
    addLabel(place(this, "edit_circlePrice_bg@2x.png", {0, 214}, Anchor::kMiddle),
             localeText(Text::kTradeOwned, getCurrencyFormat(owned)), {Anchor::kMiddle, {0, 0}},
             {.size = 20, .width = 138, .align = Align::Centre, .height = 24}, Anchor::kMiddle);
}

void ObjectPlacePanel::DoOkButton()
{
    Ref<TillhavenObject> object = getTHObj();
    // The check for room comes before beginAction. In the other order, a press on blocked ground
    // would set the flag with nothing to clear it.
    if (!object || !object->isPlace() || !beginAction()) return;
    // The tutorial places the object without a question, whatever it costs.
    if (inTutorial()) return object->placeOK();

    enable({kTurn, kCancel}, false);
    int cash = object->getMapObj()->getBuy_hardcash();
    // A price of 5 cash leads to the cash question. At 0 cash, an otCookRoom gets the restaurant
    // question and other types are placed right here.
    if (cash <= 0 && object->getMapObj()->getObjType() != otCookRoom) return object->placeOK();
    uiManager()->setMenuEnable(false);
    if (cash > 0) return THAlertView::ask(cashQuestion(cash), this, kConfirmCash);
    THAlertView::ask(localeText(Text::kOnlyOneRestaurant, getCurrencyFormat(cash)), this, kConfirmRestaurant);
}

void ObjectPlacePanel::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    if (tag != kConfirmCash && tag != kConfirmRestaurant) return;
    if (button != AlertButton::kOk) return backKeyAlertViewCloseState();
    uiManager()->setMenuEnable(true);
    // The flag stays set after a yes, so a further press can't place the object twice.
    if (Ref<TillhavenObject> object = getTHObj()) object->placeOK();
}

void ObjectPlacePanel::backKeyAlertViewCloseState()
{
    uiManager()->setMenuEnable(true);
    enable({kTurn, kCancel}, true);
    setBusy(false);
}
