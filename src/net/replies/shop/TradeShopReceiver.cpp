/*
 * Applies a finished trade: the purse is stored first, then each reward is either shown on a card
 * or passed to BoxList.
 */
#include "net/replies/shop/TradeShopReceiver.h"

#include "data/util/Items.h"
#include "net/replies/Reply.h"
#include "net/replies/shop/BoxList.h"
#include "ui/screens/UIManager.h"

namespace {

void showReward(const Dictionary* entry)
{
    auto reward = make<Dictionary>();
    std::string type = entry->text("objType");
    // Type "I" becomes "E" on the card; other types are kept.
    reward->set("rewType", type == "I" ? "E" : type);
    reward->set("getPlace", "T");
    reward->set("objID", entry->text("item_id"));
    reward->set("rewCnt", entry->text("amount"));
    uiManager()->showGetItem(reward);
}

}  // namespace

void TradeShopReceiver::applySuccess()
{
    if (auto* userInfo = data()->dictionary("userInfo")) reply::storePurse(userInfo);
    for (auto& reward : all<Dictionary>(data()->array("reward"))) {
        if (reward->text("store") != "S") continue;
        // A missing "view" counts as "Y" here, so the reward gets a card.
        if (!reward->get<String>("view") || reward->text("view") == "Y")
            showReward(reward);
        else
            BoxList::receive(reward);
    }
}
