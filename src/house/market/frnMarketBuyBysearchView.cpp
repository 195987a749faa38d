/*
 * Extends the buying panel of MarketItemBuy with a side panel about the seller. A press on the
 * seller's picture asks for that player's mini profile, using the user id from the listing.
 */
#include "house/market/frnMarketBuyBysearchView.h"

#include "data/codes/texts/Shop.h"
#include "data/store/SocialManager.h"
#include "game/rules/UserStateManager.h"
#include "house/market/MarketSearchItem.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Avatar.h"
#include "ui/screens/UIManager.h"

void frnMarketBuyBysearchView::MakePanel()
{
    constexpr Size kThumb{94, 94};
    constexpr Spot kThumbSpot{Anchor::kTop, {0, -124}};
    MarketItemBuy::MakePanel();
    Node* side = addSidePanel("selfMarket_fri_detail_seller_bg@2x.png", Side::Right, Text::kMarketSeller);
    addButton(
        side, this,
        {"friendsProfile_bg@2x.png", kThumbSpot, &frnMarketBuyBysearchView::avatarSelect, Anchor::kMiddle});
    // The avatar comes after the button and on the same spot, so it is drawn over the button's
    // picture. It is fitted to 94 by 94 before the seller's own picture is loaded.
    if (auto* thumb = place(side, make<Avatar>("social_thumb_none@2x.png"), kThumbSpot, Anchor::kMiddle)) {
        fitInto(thumb, kThumb);
        thumb->load(sellerPicture_);
    }
    addLabel(side, "Lv." + sellerLevel_, {Anchor::kTop, {0, -206}}, {}, Anchor::kMiddle);
}

void frnMarketBuyBysearchView::closePanel() { uiManager()->closeFrnMarketItemBySearching(); }

void frnMarketBuyBysearchView::avatarSelect()
{
    socialManager()->getFriendMiniProfile(std::to_string(listing().getUID()));
}
