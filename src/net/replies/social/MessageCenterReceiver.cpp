#include "net/replies/social/MessageCenterReceiver.h"

#include "data/codes/ShopCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"

void MessageCenterReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        if (getAct() == "getMsg")
            applyPage();
        else
            applyTaken();
    } else if (getAct() == "getMsg" && data() &&
               (data()->text("error") == "ER002" || data()->text("errcode") == "ER002")) {
        return removeFromQueue();
    }
    BaseReceiver::setResult(reply);
}

// A reply without messages says nothing about them.
void MessageCenterReceiver::storePage(bool first)
{
    if (auto* messages = data()->array("msgs"))
        dataManager()->setMsgCenterList(messages, data()->boolean("next"), first);
}

void MessageCenterReceiver::applyPage()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    bool first = !data()->get<String>("isFirst") || data()->boolean("isFirst");
    storePage(first);
    if (first) {
        screens->openMessageCenterView();
        screens->setIsShowMsgCenter(false);
    } else {
        screens->msgCenterTableUpdate();
    }
    store->setNewMsgCenter(0);
    screens->updateMsgCenterBadge();
}

void MessageCenterReceiver::applyTaken()
{
    auto* store = dataManager();
    auto* rewards = data()->array("reward");
    for (int i = 0; rewards && i < rewards->count(); ++i) {
        auto* reward = rewards->at<Dictionary>(i);
        if (!reward || !reward->get<String>("type") || !reward->get<String>("objCnt") ||
            !reward->get<String>("objSeq"))
            continue;
        msgCenterReward(reward->text("type"), reward->integer("objCnt"), reward->integer("objSeq"));
    }
    storePage(true);
    store->setScrollBarPosition(ScrollMemory::kMessages, {});
    uiManager()->msgCenterTableUpdate();
}

void MessageCenterReceiver::msgCenterReward(const std::string& type, int amount, int objectId)
{
    if (reply::pay(type, amount) || (type != "P" && type != "I")) return;
    auto* store = dataManager();
    Ref<MapObj> item = store->getObjectInfoByID(objectId);
    if (!item) return;
    item->setAmount(amount);
    if (type == "P")
        store->addItemToInven(item, amount);
    else
        store->addItemToStorage(item, amount);
}
