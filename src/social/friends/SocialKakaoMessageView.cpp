/*
 * Turns the outcome of a player's action into one localized sentence and shows it as a banner.
 * setData lets bannerText pick the sentence by kind and hands the result to announce. Depending on
 * the kind, the argument is a message, a name, a number in text form or not used at all.
 */
#include "social/friends/SocialKakaoMessageView.h"

#include "data/codes/SocialCodes.h"
#include "data/codes/texts/Players.h"
#include "data/codes/texts/Shop.h"
#include "ui/parts/PlayerInfo.h"

namespace {

std::string bannerText(const std::string& argument, KAKAOMSG_TYPE kind)
{
    switch (kind) {
        case Banner::kMessage:
        case Banner::kMessageSent:
            return localeText(Text::kPlainMessage, argument);
        case Banner::kFriendAdded:
            return localeText(Text::kIsFriendNow, nameInSentence(argument));
        case Banner::kInvited:
            return localeText(Text::kHasBeenInvited, nameInSentence(argument));
        case Banner::kProfileSaved:
            return localeText(Text::kProfileSaved);
        case Banner::kCouponBought:
            return localeText(Text::kReceivedNamed, argument);
        case Banner::kFarmStaysGained:
            return localeText(Text::kReceivedFarmStays, toInt(argument));
        case Banner::kCouponUsed:
            return localeText(Text::kReceivedCoupon);
        // An unlisted kind gives an empty string, which setData still passes to announce.
        default:
            return {};
    }
}

}  // namespace

void SocialKakaoMessageView::setData(const std::string& argument, KAKAOMSG_TYPE kind)
{
    constexpr float kSeconds = 1;
    announce(bannerText(argument, kind), kSeconds);
}
