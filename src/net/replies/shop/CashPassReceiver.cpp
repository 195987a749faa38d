/*
 * Runs the base handler first, then updates both quest views after success and failure alike.
 */
#include "net/replies/shop/CashPassReceiver.h"

#include "ui/screens/UIManager.h"

void CashPassReceiver::setResult(const Dictionary* reply)
{
    BaseReceiver::setResult(reply);
    uiManager()->updateQuestDetailView();
    uiManager()->refreshWeeklyQuestView();
}
