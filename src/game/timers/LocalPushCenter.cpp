#include "game/timers/LocalPushCenter.h"

#include "data/codes/ObjectTypes.h"
#include "data/store/DataManager.h"
#include "game/bridge/NativeBridge.h"
#include "ui/kit/Kit.h"

namespace {

std::string message(int id, FIELD_ACTION action, PRODUCT_TYPE product)
{
    auto ready = [](const std::string& name) { return localeText("9100", name); };
    if (action == FieldAction::kWater || action == FieldAction::kInstallFromShop)
        product = ptItem;
    else if (action != FieldAction::kFeed)
        return {};
    switch (product) {
        case ptGold:
            return ready(localeText("0234"));
        case ptCash:
            return ready(localeText("0232"));
        case ptHeart:
            return ready(localeText("0236"));
        case ptItem:
            return ready(dataManager()->getLocaleItemName(id));
        case ptTrain:
            return localeText("9105");
        default:
            return {};
    }
}

}  // namespace

void LocalPushCenter::setNotification(int64_t inMilliseconds, int id, FIELD_ACTION action,
                                      PRODUCT_TYPE product)
{
    tovakCallbackJNISSSL("add_alarm", localeText("0000"), message(id, action, product), inMilliseconds);
}
