/*
 * Puts an alarm for a finished event on the phone. message() builds the localized text from the
 * action and the product, and setNotification passes it to the native side with the app's name and
 * the delay. A combination without a text of its own gives an empty message.
 */
#include "game/timers/LocalPushCenter.h"

#include "data/codes/ObjectTypes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Town.h"
#include "data/store/DataManager.h"
#include "game/bridge/NativeBridge.h"
#include "ui/kit/Kit.h"

namespace {

std::string message(int id, FIELD_ACTION action, PRODUCT_TYPE product)
{
    auto ready = [](const std::string& name) { return localeText(Text::kNotifyReady, name); };
    // These two actions name the object itself, so the caller's product is overruled. For kFeed
    // the product decides, and with ptTrain the id isn't read.
    if (action == FieldAction::kWater || action == FieldAction::kInstallFromShop)
        product = ptItem;
    else if (action != FieldAction::kFeed)
        return {};
    switch (product) {
        case ptGold:
            return ready(localeText(Text::kGold));
        case ptCash:
            return ready(localeText(Text::kCash));
        case ptHeart:
            return ready(localeText(Text::kHearts));
        case ptItem:
            return ready(dataManager()->getLocaleItemName(id));
        case ptTrain:
            return localeText(Text::kNotifyTrain);
        default:
            return {};
    }
}

}  // namespace

void LocalPushCenter::setNotification(int64_t inMilliseconds, int id, FIELD_ACTION action,
                                      PRODUCT_TYPE product)
{
    tovakCallbackJNISSSL("add_alarm", localeText(Text::kAppName), message(id, action, product),
                         inMilliseconds);
}
