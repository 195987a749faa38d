#include "game/UserStateManager.h"

UserStateManager::UserStateManager() = default;
UserStateManager::~UserStateManager() = default;

GameRequest* UserStateManager::getGameRequest() const
{
    NOT_BUILT();
    return {};
}
QuestManager* UserStateManager::getQuestManager() const
{
    NOT_BUILT();
    return {};
}
void UserStateManager::setUiLayer() { NOT_BUILT(); }
void UserStateManager::updateUserGold() { NOT_BUILT(); }
void UserStateManager::updateUserCash() { NOT_BUILT(); }
void UserStateManager::updateUserHeart() { NOT_BUILT(); }
void UserStateManager::updateUserExp() { NOT_BUILT(); }
void UserStateManager::updateUserEco() { NOT_BUILT(); }
void UserStateManager::updateTodayCount() { NOT_BUILT(); }
void UserStateManager::updateUserLevel(int, bool) { NOT_BUILT(); }
void UserStateManager::updateTrainQuestState(int, int) { NOT_BUILT(); }
void UserStateManager::openCashShop() { NOT_BUILT(); }
void UserStateManager::npcBtnSelected() { NOT_BUILT(); }
void UserStateManager::callbackTHAlertView(int, THAlertView_ButtonType) { NOT_BUILT(); }
void UserStateManager::seedToEmptyField(TillhavenObject*) { NOT_BUILT(); }
void UserStateManager::waterToCrop(TillhavenObject*, bool) { NOT_BUILT(); }
void UserStateManager::harvestGoodCropRatio(MapObj*) { NOT_BUILT(); }
void UserStateManager::harvestCrop(TillhavenObject*, bool) { NOT_BUILT(); }
void UserStateManager::cleaningCrop(TillhavenObject*, bool) { NOT_BUILT(); }
void UserStateManager::reviveCrop(TillhavenObject*) { NOT_BUILT(); }
void UserStateManager::waterToTree(TillhavenObject*, bool) { NOT_BUILT(); }
void UserStateManager::harvestTree(TillhavenObject*, bool) { NOT_BUILT(); }
void UserStateManager::generateItem(TillhavenObject*) { NOT_BUILT(); }
void UserStateManager::harvestItem(TillhavenObject*, bool) { NOT_BUILT(); }
void UserStateManager::harvestVaultItem(TillhavenObject*, bool) { NOT_BUILT(); }
void UserStateManager::cleaningItem(TillhavenObject*, bool) { NOT_BUILT(); }
void UserStateManager::completeNow(TillhavenObject*) { NOT_BUILT(); }
void UserStateManager::editFieldItemPosition(TillhavenObject*) { NOT_BUILT(); }
void UserStateManager::sellFieldItem(TillhavenObject*, int) { NOT_BUILT(); }
void UserStateManager::addItemToStorage(TillhavenObject*) { NOT_BUILT(); }
void UserStateManager::moveFieldtileToStorage(int) { NOT_BUILT(); }
void UserStateManager::moveFieldItemToStorage(int) { NOT_BUILT(); }
void UserStateManager::moveProductionItemToStorage(int) { NOT_BUILT(); }
void UserStateManager::moveAllFieldItemToStorage() { NOT_BUILT(); }
void UserStateManager::moveAllProductionItemToStorage() { NOT_BUILT(); }
void UserStateManager::addItemFromShop(TillhavenObject*) { NOT_BUILT(); }
void UserStateManager::installItemFromStorage(TillhavenObject*) { NOT_BUILT(); }
void UserStateManager::fireSowing() { NOT_BUILT(); }
void UserStateManager::fireInstall() { NOT_BUILT(); }
void UserStateManager::fireFieldAction() { NOT_BUILT(); }
void UserStateManager::fireEdit() { NOT_BUILT(); }
bool UserStateManager::hasAction() const
{
    NOT_BUILT();
    return {};
}
void UserStateManager::resetAllActions() { NOT_BUILT(); }
void UserStateManager::extendMap(MapObj*) { NOT_BUILT(); }
void UserStateManager::upgradeMyHouse(TILLHAVEN_CASH_TYPE) { NOT_BUILT(); }
void UserStateManager::upgradeSizeMyHouse(TILLHAVEN_CASH_TYPE) { NOT_BUILT(); }
void UserStateManager::upgradeSizeMyHouseOK() { NOT_BUILT(); }
void UserStateManager::upgradeSizeMyHouseCancel() { NOT_BUILT(); }
void UserStateManager::changeBackground(MapObj*, int) { NOT_BUILT(); }
void UserStateManager::changeTownTile(MapObj*, int) { NOT_BUILT(); }
void UserStateManager::upgradeFactory(MapObj*, bool) { NOT_BUILT(); }
void UserStateManager::sellInvenItem(MapObj*, int) { NOT_BUILT(); }
void UserStateManager::sellStorageItem(MapObj*, int) { NOT_BUILT(); }
void UserStateManager::loginToGameSVR(const std::string&, const std::string&, const std::string&)
{
    NOT_BUILT();
}
void UserStateManager::getAuthUsersInfo(const std::string&) { NOT_BUILT(); }
void UserStateManager::getPolicyAgreement(const std::string&) { NOT_BUILT(); }
void UserStateManager::sendDeviceToken(const std::string&) { NOT_BUILT(); }
void UserStateManager::setUnRegister(const std::string&) { NOT_BUILT(); }
void UserStateManager::setIdpUnRegister(const std::string&, const std::string&) { NOT_BUILT(); }
void UserStateManager::setLogout() { NOT_BUILT(); }
void UserStateManager::requestSetLanguage(const std::string&) { NOT_BUILT(); }
void UserStateManager::getRecentData(bool) { NOT_BUILT(); }
void UserStateManager::getRecentTime() { NOT_BUILT(); }
void UserStateManager::getFriendTown(const std::string&) { NOT_BUILT(); }
void UserStateManager::openMultiTown(int, bool) { NOT_BUILT(); }
void UserStateManager::showMultiTown(LOADTOWN_ACTION) { NOT_BUILT(); }
void UserStateManager::dailyEventRequest() { NOT_BUILT(); }
void UserStateManager::sendRecover(Array*, Array*) { NOT_BUILT(); }
void UserStateManager::sendLAndMarkMixRequest(int64_t, MapObj*, int) { NOT_BUILT(); }
void UserStateManager::onceRequest(int, Dictionary*) { NOT_BUILT(); }
void UserStateManager::requestParam() { NOT_BUILT(); }
void UserStateManager::sendBuyBegin(const std::string&, const std::string&, const std::string&)
{
    NOT_BUILT();
}
void UserStateManager::sendGetAndTid(const std::string&) { NOT_BUILT(); }
void UserStateManager::sendBuyCash(const std::string&, const std::string&, const std::string&, bool, int,
                                   const std::string&)
{
    NOT_BUILT();
}
void UserStateManager::sendBuyCashConsume(const std::string&, const std::string&, const std::string&)
{
    NOT_BUILT();
}
void UserStateManager::sendBackEndBuy(const std::string&, const std::string&, const std::string&, bool, int,
                                      const std::string&)
{
    NOT_BUILT();
}
void UserStateManager::sendBuyCancel(const std::string&) { NOT_BUILT(); }
void UserStateManager::BillingGiftError() { NOT_BUILT(); }
void UserStateManager::villagerOnOff() { NOT_BUILT(); }
void UserStateManager::villagerActionRequest(Dictionary*, Array*, Array*, int, const std::string&, int)
{
    NOT_BUILT();
}
void UserStateManager::sendVillagerBuyCloth(const std::string&) { NOT_BUILT(); }
void UserStateManager::sendVillagerChangeCloth(const std::string&, const std::string&) { NOT_BUILT(); }
void UserStateManager::sendVillagerSellCloth(const std::string&) { NOT_BUILT(); }
void UserStateManager::requestQuestInfo(Array*) { NOT_BUILT(); }
void UserStateManager::setQuestData(Array*) { NOT_BUILT(); }
void UserStateManager::rewardQuest(int) { NOT_BUILT(); }
void UserStateManager::rewardWeeklyQuest(int, int) { NOT_BUILT(); }
void UserStateManager::setCinemaView(int) { NOT_BUILT(); }
void UserStateManager::setQuestMark(int, QUEST_MARK) { NOT_BUILT(); }
void UserStateManager::setWeeklyBadge(int, QUEST_MARK) { NOT_BUILT(); }
void UserStateManager::setCanCashPass(bool) { NOT_BUILT(); }
void UserStateManager::requestAttendStatus() { NOT_BUILT(); }
void UserStateManager::requestAttendReward() { NOT_BUILT(); }
void UserStateManager::requestOpenTrainQuestSlot(int) { NOT_BUILT(); }
void UserStateManager::requestTrainQuestReward(int64_t, int, int) { NOT_BUILT(); }
void UserStateManager::requestTrainQuestArticle(int64_t, int, int, bool) { NOT_BUILT(); }
void UserStateManager::requestTrainQuestComplete(int64_t, int, int) { NOT_BUILT(); }
void UserStateManager::requestGetMsgCenterData(int) { NOT_BUILT(); }
void UserStateManager::requestDeleteMsgCenterData(int, const std::string&) { NOT_BUILT(); }
void UserStateManager::requestGetGuestBookData(int) { NOT_BUILT(); }
void UserStateManager::requestWriteGuestBookData(const std::string&, bool) { NOT_BUILT(); }
void UserStateManager::requestModifyGuestBookData(const std::string&, int) { NOT_BUILT(); }
void UserStateManager::requestDeleteGuestBookDataAll() { NOT_BUILT(); }
void UserStateManager::requestDeleteGuestBookData(const std::string&) { NOT_BUILT(); }
void UserStateManager::requestAddNotice(const std::string&) { NOT_BUILT(); }
void UserStateManager::requestDelNotice(const std::string&) { NOT_BUILT(); }
void UserStateManager::requestChkGuestBook() { NOT_BUILT(); }
void UserStateManager::requestSendGift(const std::string&, const std::string&, int, const std::string&)
{
    NOT_BUILT();
}
void UserStateManager::requestGetGiftList(int) { NOT_BUILT(); }
void UserStateManager::requestCashGiftList(int) { NOT_BUILT(); }
void UserStateManager::requestAcceptcouple(const std::string&) { NOT_BUILT(); }
void UserStateManager::requestSetMakeCouple(const std::string&) { NOT_BUILT(); }
void UserStateManager::requestCancelCouple(const std::string&, const std::string&, COUPLE_TOWN_REQUEST_TYPE)
{
    NOT_BUILT();
}
void UserStateManager::requestSeeCoupleNoti(const std::string&) { NOT_BUILT(); }
void UserStateManager::requestgetCoupleInfo(int) { NOT_BUILT(); }
void UserStateManager::requestFarmStay(const std::string&, int64_t, const std::string&, const std::string&,
                                       bool, bool, const std::string&)
{
    NOT_BUILT();
}
void UserStateManager::acceptFarmStay(int64_t, const std::string&) { NOT_BUILT(); }
void UserStateManager::rejectFarmStay(int64_t) { NOT_BUILT(); }
void UserStateManager::requestSecretFarmStay(int64_t, bool, const std::string&, const std::string&)
{
    NOT_BUILT();
}
void UserStateManager::requestFarmStayInviteList(int) { NOT_BUILT(); }
void UserStateManager::sendFarmStayInvitedId(const std::string&) { NOT_BUILT(); }
void UserStateManager::requestRegiMarketItem(int, int64_t, float, float, int, const std::string&)
{
    NOT_BUILT();
}
void UserStateManager::requestGetMakrketItem(const std::string&) { NOT_BUILT(); }
void UserStateManager::requestGetMarketPlace(const std::string&) { NOT_BUILT(); }
void UserStateManager::requestGetMarketSearch(const std::string&, int, int) { NOT_BUILT(); }
void UserStateManager::requestGetMarketSeller(const std::string&, MarketItemdata*) { NOT_BUILT(); }
void UserStateManager::requestBuyMarketSearchTicket(const std::string&) { NOT_BUILT(); }
void UserStateManager::requestCancelMakrketItem(MarketItemdata*) { NOT_BUILT(); }
void UserStateManager::requestBuyMakrketItem(int, const std::string&, int, int, int, const std::string&, int,
                                             MarketItemdata*)
{
    NOT_BUILT();
}
void UserStateManager::requestInviteMarket(const std::string&, const std::string&) { NOT_BUILT(); }
void UserStateManager::requestAddMarketSlot(const std::string&, int) { NOT_BUILT(); }
void UserStateManager::requestSetCouponList(int, int64_t, int) { NOT_BUILT(); }
void UserStateManager::requestBuyCoupon(int, int) { NOT_BUILT(); }
void UserStateManager::requestDelCoupon(int, int64_t, int) { NOT_BUILT(); }
void UserStateManager::requestShowCoupon() { NOT_BUILT(); }
void UserStateManager::requestFreeSeed() { NOT_BUILT(); }
void UserStateManager::requestFreeVideo() { NOT_BUILT(); }
void UserStateManager::requestExchangeItem(int) { NOT_BUILT(); }
void UserStateManager::requestGetRandomBoxList() { NOT_BUILT(); }
void UserStateManager::requestBuyRandombox(int) { NOT_BUILT(); }
void UserStateManager::requestBuyRandombox_EXT(int, int, int) { NOT_BUILT(); }
void UserStateManager::requestGetPackageList() { NOT_BUILT(); }
void UserStateManager::requestBuyPackage(int, int, int, const std::string&) { NOT_BUILT(); }
void UserStateManager::requestGetVipRandomBoxList() { NOT_BUILT(); }
void UserStateManager::requestBuyVipRandombox(int) { NOT_BUILT(); }
void UserStateManager::requestBuyVipRandombox_EXT(int, int, int) { NOT_BUILT(); }
void UserStateManager::requestBuyVipShop(int) { NOT_BUILT(); }
void UserStateManager::requestBuyTradeItem(Dictionary*) { NOT_BUILT(); }
void UserStateManager::requestbuyStuff(Dictionary*, Array*) { NOT_BUILT(); }
void UserStateManager::requestbuyRecipe(Dictionary*, Array*) { NOT_BUILT(); }
void UserStateManager::requestrequestCook(Dictionary*, Array*) { NOT_BUILT(); }
void UserStateManager::requestinstantCook(Dictionary*, Array*) { NOT_BUILT(); }
void UserStateManager::requestcompletecook(int64_t, const std::string&, Array*, Array*) { NOT_BUILT(); }
void UserStateManager::requestbuyHomeTheme(Dictionary*, Array*) { NOT_BUILT(); }
void UserStateManager::requestchangeHomeTheme(Dictionary*, Array*) { NOT_BUILT(); }
