#include "social/friends/SocialKakaoMessageView.h"

#include "data/codes/SocialCodes.h"
#include "ui/kit/UINode.h"
#include "ui/parts/PlayerInfo.h"
#include "ui/screens/UIManager.h"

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
    constexpr float kSlide = 0.5f, kStays = 1, kLetters = 24, kWidth = 800;
    setAnchorPoint({0, 0});
    setContentSize(UINode::getRealWinsize());
    auto banner = pictureOrBlank("notif_top_bg@2x.png");
    const Point shown = Spot(Anchor::kTop, {}).on(this),
                hidden = shown + Point{0, banner->getContentSize().height};
    place(this, banner, hidden, Anchor::kTop);
    addOutlinedLabel(banner, cutToFit(bannerText(argument, kind), kLetters, {kWidth, 2 * kLetters}),
                     fromMiddle(0, 26), {kLetters, kWidth, Align::Centre, kWhite, {38, 93, 0}},
                     Anchor::kMiddle);
    banner->runAction(sequence({moveTo(kSlide, shown), delay(kStays), moveTo(kSlide, hidden),
                                call({this, &SocialKakaoMessageView::doClose})}));
}

void SocialKakaoMessageView::show() { uiManager()->addUIChild(this, 2000); }
