/*
 * Runs BaseReceiver's handling first, then refreshes both quest views, whether or not the reply
 * succeeded.
 */
#include "net/CashPassReceiver.h"

#include "ui/UIManager.h"

void CashPassReceiver::setResult(const Dictionary* reply)
{
    BaseReceiver::setResult(reply);
    UIManager::shareInstance()->updateQuestDetailView();
    UIManager::shareInstance()->refreshWeeklyQuestView();
}
