/*
 * Adapts the random box card to the members' shop, with its own look, purchase checks and place
 * for the reward list.
 */
#include "shop/vip/VipRandomItem.h"

#include "data/codes/BoxCodes.h"
#include "data/codes/texts/General.h"
#include "shop/boxes/RandomBoxRewardView.h"
#include "shop/vip/VipShop.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

const VipRandomItem::Look& VipRandomItem::look() const
{
    // The look is static because the function returns a reference to it.
    static constexpr Look kLook{{10, 43}, "vipShop_ranBox_itemTitle@2x.png", 22, 260,
                                1.2f,     Text::kOfferTimeLeftEnding};
    return kLook;
}

void VipRandomItem::buyRandomBoxPress()
{
    // The checks stop at the first failure, so the payment question appears only when membership,
    // town and funds all pass.
    if (checkUnion() && checkTown(box()->getTown()) && order_.checkFunds(kShortOfCash))
        confirmPayment(order_.price(), {this, &VipRandomItem::buyRandomBox});
}

void VipRandomItem::showRewards(Point arrow)
{
    // The title of the reward list depends on this tab
    uiManager()->setSelectedRandomBoxTabType(BoxTab::kBoxes);
    place(uiManager()->getVipShopView(), make<RandomBoxRewardView>(box()->getRewardList().get(), arrow),
          {0, 0}, Anchor::kBottomLeft, 100);
}
