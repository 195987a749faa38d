#include "net/replies/shop/TradeShopReceiver.h"

#include "net/replies/Reply.h"
#include "net/replies/shop/BoxList.h"
#include "ui/screens/UIManager.h"

namespace {

void showReward(const Dictionary* entry)
{
    auto reward = make<Dictionary>();
    std::string type = entry->text("objType");
    reward->set("rewType", type == "I" ? "E" : type);
    reward->set("getPlace", "T");
    reward->set("objID", entry->text("item_id"));
    reward->set("rewCnt", entry->text("amount"));
    uiManager()->showGetItem(reward);
}

}  // namespace

void TradeShopReceiver::readReply()
{
    if (auto* userInfo = data()->dictionary("userInfo")) {
        reply::storeCounters(userInfo, {"gold", "cash", "heart"});
        reply::storeMembership(userInfo);
        reply::refreshHud(false);
    }
    auto* rewards = data()->array("reward");
    for (int i = 0; rewards && i < rewards->count(); ++i) {
        auto* reward = rewards->at<Dictionary>(i);
        if (!reward || reward->text("store") != "S") continue;
        if (!reward->get<String>("view") || reward->text("view") == "Y")
            showReward(reward);
        else
            BoxList::receive(reward);
    }
}
