/*
 * Announces for five seconds that a gift was sent, with or without the name of the item.
 */
#include "shop/gift/GiftShopMessageView.h"

#include "data/codes/Languages.h"
#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "ui/kit/Kit.h"

void GiftShopMessageView::setData(const std::string& friendName, const std::string& itemName,
                                  bool withoutItem)
{
    constexpr float kSeconds = 5;
    if (withoutItem) return announce(localeText(Text::kGiftSent, friendName), kSeconds);
    // The Japanese text names the friend before the item, so the arguments change places. A
    // translation must keep the order chosen here for its language.
    bool friendFirst = dataManager()->getLanguage() == Language::kJapanese;
    announce(friendFirst ? localeText(Text::kPurchasedGiftSent, friendName, itemName)
                         : localeText(Text::kPurchasedGiftSent, itemName, friendName),
             kSeconds);
}
