/*
 * Puts the HUD of a visited town together from its own panels and passes values and commands on to
 * the panel concerned. It builds on the player's HUD, whose blocks stay alive but hidden. The
 * forwarding methods use the panels without a check, so initMenuLayer has to run before them.
 */
#include "hud/menus/FTownMenuLayer.h"

#include "data/store/DataManager.h"
#include "hud/visit/FTownMenu.h"
#include "hud/visit/FriendFarmStayPanel.h"
#include "hud/visit/FriendLvPanel.h"
#include "hud/visit/FriendSidePanels.h"
#include "hud/visit/FriendTodayPanel.h"

// The header only declares the panel classes. The constructor and destructor stand here, where the
// types held by the Ref members are complete.
FTownMenuLayer::FTownMenuLayer() = default;
FTownMenuLayer::~FTownMenuLayer() = default;

void FTownMenuLayer::initMenuLayer()
{
    // The invisible blocks of the player's own HUD still receive their values, and are the targets of flying
    // gains.
    if (!owner_) {
        // owner_ is null only before the first run, so later calls don't build the player's HUD
        // again. The hiding comes before the friend's panels are built, so it reaches just the
        // player's blocks.
        TownMenuLayer::initMenuLayer();
        for (auto& block : getChildren()) block->setVisible(false);
    }
    build<FriendLvPanel>(owner_, 1, 1);
    build<FriendTodayPanel>(greeting_, 2, 2);
    build<FriendFarmStayPanel>(farmStay_, 7, 3);
    build<FriendGuestBookPanel>(guestBook_, 4, 4);
    // With the gift shop off, giftShop_ is not built here.
    if (dataManager()->getGiftShopEnable()) build<FriendGiftShopPanel>(giftShop_, 6, 6);
    build<FTownMenu>(strip_, 5, 5);
}

// Show, hide, enable and disable share this one list, so a new panel has to be added here to
// follow them.
void FTownMenuLayer::forBlocks(void (MenuObj::*operation)())
{
    forAll({strip_, owner_, greeting_, farmStay_, guestBook_, giftShop_}, operation);
}

void FTownMenuLayer::showMenu() { forBlocks(&MenuObj::showMenu); }
void FTownMenuLayer::hideMenu() { forBlocks(&MenuObj::hideMenu); }
void FTownMenuLayer::setMenuEnable(bool on) { forBlocks(on ? &MenuObj::enable : &MenuObj::disable); }
bool FTownMenuLayer::menuInfoSelected() { return closeInfoOf({farmStay_, strip_}); }
void FTownMenuLayer::stopAnimation() { greeting_->stopAnimation(); }

void FTownMenuLayer::setLevelDigit(int level) { owner_->setLevelDigit(level); }
void FTownMenuLayer::setBuddyName(const std::string& name) { owner_->setNickName(name); }
void FTownMenuLayer::setToday(const std::string& greeting) { greeting_->setToday(greeting); }
void FTownMenuLayer::setTodayCount(int visits) { owner_->setTodayCount(visits); }
void FTownMenuLayer::setAvatarUrl(const std::string& url) { owner_->setAvatarUrl(url); }
void FTownMenuLayer::setUnionMember(int64_t expiry) { owner_->setUnionMember(expiry); }
void FTownMenuLayer::setFarmStayBadge(int count) { farmStay_->setBadge(count); }
void FTownMenuLayer::setFarmStayCouponBadge(int count) { farmStay_->setCouponBadge(count); }
void FTownMenuLayer::makeFriendMenu() { strip_->makeFriendMenu(); }
void FTownMenuLayer::refreshCoupleTown() { owner_->refreshCoupletownInfo(); }
void FTownMenuLayer::refreshMarketCount() { strip_->refreshMarket(); }
void FTownMenuLayer::invenShakeAniStart() { strip_->invenShakeAniStart(); }
