/*
 * Stores the pages of the message center and pays out the gifts taken from messages. The act
 * "getMsg" leads to applyPage, and all other acts are treated as gifts taken. Both ways share
 * storePage, and the store is filled before the table or window is refreshed.
 */
#include "net/replies/social/MessageCenterReceiver.h"

#include "data/codes/RewardLetters.h"
#include "data/codes/ShopCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"

void MessageCenterReceiver::applySuccess()
{
    if (getAct() == "getMsg")
        applyPage();
    else
        applyTaken();
}

bool MessageCenterReceiver::handleFailure()
{
    // Without data there is no "error" field to read, so the test for null comes first.
    if (getAct() != "getMsg" || !data()) return false;
    // The end of the list may be reported in either place, and it isn't an error for the player.
    return errorCode() == Refusal::kNoMorePages || data()->text("error") == Refusal::kNoMorePages;
}

// Stores a page of messages. A reply without "msgs" doesn't change the list.
void MessageCenterReceiver::storePage(bool first)
{
    if (auto* messages = data()->array("msgs"))
        dataManager()->setMsgCenterList(messages, data()->boolean("next"), first);
}

void MessageCenterReceiver::applyPage()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    // A reply without "isFirst" counts as the first page.
    bool first = !data()->get<String>("isFirst") || data()->boolean("isFirst");
    storePage(first);
    if (first) {
        const bool opens = mayOpenWindow();
        if (opens) screens->openMessageCenterView();
        screens->setIsShowMsgCenter(false);
        if (!opens) return;  // nobody has seen the news, so the badge stays
    } else {
        screens->msgCenterTableUpdate();
    }
    store->setNewMsgCenter(0);
    screens->updateMsgCenterBadge();
}

void MessageCenterReceiver::applyTaken()
{
    auto* store = dataManager();
    for (auto& reward : all<Dictionary>(data()->array("reward"))) {
        // An incomplete reward is skipped, and the others are still paid.
        if (reward->get<String>("type") && reward->get<String>("objCnt") && reward->get<String>("objSeq"))
            msgCenterReward(reward->text("type"), reward->integer("objCnt"), reward->integer("objSeq"));
    }
    storePage(true);
    // The list has just been replaced from its first page, so the remembered scroll position no
    // longer fits.
    store->setScrollBarPosition(ScrollMemory::kMessages, {});
    uiManager()->msgCenterTableUpdate();
}

void MessageCenterReceiver::msgCenterReward(const std::string& type, int amount, int objectId)
{
    // What pay has settled is finished. Of the rest, only products and objects go on, to the
    // inventory and the storage.
    if (reply::pay(type, amount) || (type != RewardLetter::kProduct && type != RewardLetter::kObject)) return;
    auto* store = dataManager();
    Ref<MapObj> item = store->getObjectInfoByID(objectId);
    if (!item) return;
    item->setAmount(amount);
    if (type == RewardLetter::kProduct)
        store->addItemToInven(item, amount);
    else
        store->addItemToStorage(item, amount);
}
