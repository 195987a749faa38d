#include "social/friends/SocialKakaoMessageView.h"

#include "data/codes/SocialCodes.h"
#include "ui/parts/PlayerInfo.h"

namespace {

std::string bannerText(const std::string& argument, KAKAOMSG_TYPE kind)
{
    switch (kind) {
        case Banner::kMessage:
        case Banner::kMessageSent:
            return localeText("0216", argument);
        case Banner::kFriendAdded:
            return localeText("0220", nameInSentence(argument));
        case Banner::kInvited:
            return localeText("0259", nameInSentence(argument));
        case Banner::kProfileSaved:
            return localeText("0292");
        case Banner::kCouponBought:
            return localeText("4122", argument);
        case Banner::kFarmStaysGained:
            return localeText("4124", toInt(argument));
        case Banner::kCouponUsed:
            return localeText("4217");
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
