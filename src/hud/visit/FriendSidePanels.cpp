/*
 * Builds the buttons at the side of a friend's town for the guest book, the couple and gifts, and
 * leads each press to its window. The constructor of FriendSidePanel hides the whole menu in a
 * neighbour's town, so a panel built on it can add its buttons without checking for that.
 */
#include "hud/visit/FriendSidePanels.h"

#include "data/codes/HouseCodes.h"
#include "data/codes/ObjectTypes.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/SocialCodes.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "hud/visit/Visit.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"

FriendSidePanel::FriendSidePanel()
{
    buttons()->setPositionX(40);
    getMenu()->reorderChild(buttons(), 0);
    getMenu()->setVisible(!inNeighbourTown());
}

// ---------------------------------------------------------------- Guest book and couple

FriendGuestBookPanel::FriendGuestBookPanel()
{
    add(this,
        {"gnv_btnVisitor", fromTopRight(kBeforeEdge, 120), [] { openOwnersProfile(ProfileTab::kGuestBook); }},
        When::Idle);
    add(this,
        {"gnvFriend_btnCouple", fromTopRight(kBeforeEdge + 6, 120), &FriendGuestBookPanel::onCoupleTown,
         Anchor::kTopRight},
        When::Idle);
    getMenu()->setPositionX(120);  // two buttons need more distance to be out of view
}

// A player who has no partner but proposals sees the proposals first.
void FriendGuestBookPanel::onCoupleTown()
{
    auto* data = dataManager();
    Array* proposals = data->getReceivedCoupleData();
    // Either source is enough, the count or the list, and a null list counts as empty.
    bool asked = data->getReceivedProposeCount() > 0 || (proposals && !proposals->empty());
    // With 2 proposals and nothing else, the couple's information is requested. If the player
    // already has a partner or a request of their own, the same 2 proposals lead to the ordinary
    // view.
    if (asked && !data->getCoupleData() && !data->getRequestCoupleData())
        userState()->requestgetCoupleInfo(0);
    else
        uiManager()->openCoupleProposeView();
}

// ---------------------------------------------------------------- Gifts

FriendGiftShopPanel::FriendGiftShopPanel()
{
    Node* button =
        add(this, {"gnvFriend_btnGift", fromTopRight(kBeforeEdge, 218), &FriendGiftShopPanel::onSelected},
            When::Idle);
    if (!button) return;
    // The button wobbles around its middle.
    Size size = button->getContentSize();
    button->setAnchorPoint(Anchor::kMiddle);
    // Moving the anchor from the top left corner to the middle would shift the picture, so the
    // position moves by half the size: (50, -40) for a button of 100 by 80.
    button->setPosition(button->getPosition() + Point{size.width / 2, -size.height / 2});
    place(button, "gnv_btnLabel_new@2x.png", {-20, 104});
    // One swing takes 0.28 seconds and ends upright. Two swings and the pause make a round of 2.56
    // seconds.
    auto swing = sequence({rotateTo(0.07f, -7), rotateTo(0.07f, 0), rotateTo(0.07f, 7), rotateTo(0.07f, 0)});
    button->runAction(forever(sequence({repeat(swing, 2), delay(2)})));
}

void FriendGiftShopPanel::onSelected()
{
    // The tab and the item are chosen before the shop opens, so that it doesn't start from an
    // earlier choice.
    uiManager()->setSelectedGiftShopTabType(ShopTab::kCash);
    uiManager()->setScrollingShopItemID(kNoItem);
    uiManager()->openGiftShop();
}
