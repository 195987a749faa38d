// Friends, messages, gifts, market, boxes, trains and the couple: the lists from the server.
#include "data/codes/BoxCodes.h"
#include "data/codes/SocialCodes.h"
#include "data/codes/texts/Players.h"
#include "data/records/TrainInfo.h"
#include "data/records/UserData.h"
#include "data/records/shop/MarketItemdata.h"
#include "data/records/shop/THRandomBox.h"
#include "data/records/social/CouponData.h"
#include "data/records/social/FriendsData.h"
#include "data/records/social/GiftData.h"
#include "data/records/social/MessageData.h"
#include "data/store/DataManager.h"
#include "data/text/StringTable.h"
#include "data/util/Bounds.h"
#include "data/util/Items.h"
#include "data/util/TimeUnits.h"
#include "engine/core/CallIf.h"
#include "ui/screens/UIManager.h"

// --- Friends

FriendsData* DataManager::friends()
{
    // Created on first use. Methods that bring new data call friends() and so create the holder,
    // while most readers look at friends_ directly and leave it null until then.
    if (!friends_) friends_ = make<FriendsData>();
    return friends_;
}

void DataManager::setFriendList(const Array* list, int count, bool replace)
{
    // A negative count means that the caller doesn't know it, and the old count stays.
    if (count >= 0) friends()->setFriendCount(count);
    // Must come before the new entries are handed over, or they would be thrown away with the old
    // ones. With replace set and a null list, the friends are simply emptied.
    if (replace) friends()->resetFriendData();
    if (list) friends()->setFriendsData(list);
}

void DataManager::setFollowerList(const Array* list, int count, bool replace)
{
    // Works like setFriendList: the count is optional, the reset comes first, and a null list adds
    // nothing.
    if (count >= 0) friends()->setFollowerCount(count);
    if (replace) friends()->resetFollowData();
    if (list) friends()->setFollowerData(list);
}

void DataManager::addFriend(const Dictionary* player) { friends()->addFriend(player); }
void DataManager::addFriend(const std::string& userID) { friends()->addFriend(userID); }
void DataManager::deleteFriend(const std::string& userID) { friends()->deleteFriend(userID); }
Ref<Array> DataManager::getFriendsInfo() const
{
    // Before the holder exists, the caller gets an empty array that it can loop over without a
    // check for null.
    return friends_ ? Ref<Array>(friends_->getFriendsData()) : make<Array>();
}
Ref<Array> DataManager::getFollowersInfo() const
{
    return callIf(friends_.get(), &FriendsData::getFollowerData);
}
Ref<Array> DataManager::getFavoriteList() const
{
    return callIf(friends_.get(), &FriendsData::getFavoriteData);
}
void DataManager::sortFriendList() { callIf(friends_.get(), &FriendsData::sortFriendList, nullptr); }

void DataManager::sortFriendsBy(SOCIAL_SORT_TYPE sort)
{
    // Without a friend list the chosen order isn't remembered either, as this returns before the
    // UI manager is told.
    if (!friends_) return;
    auto* ui = uiManager();
    // Each tab remembers its own order. It has to be set before sortFriendList is called, because
    // that call isn't given the order.
    if (ui->getSelectedSocialTabType() == SocialTab::kFavorites)
        ui->setSelectedSocialFavoriteSortType(sort);
    else
        ui->setSelectedSocialAllSortType(sort);
    sortFriendList();
}

void DataManager::sortSubListByLV() { sortFriendsBy(SocialSort::kLevel); }
// The order used is SocialSort::kLastSeen, whatever the method name suggests.
void DataManager::sortSubListByKAKAO() { sortFriendsBy(SocialSort::kLastSeen); }
void DataManager::sortSubListByFriendEachOther() { sortFriendsBy(SocialSort::kMutual); }
void DataManager::sortSubListByHeartReamain() { sortFriendsBy(SocialSort::kHeartsLeft); }
void DataManager::sortSubListByFarmstayRemain() { sortFriendsBy(SocialSort::kFarmStay); }

int DataManager::getFriendCount() const { return callIf(friends_.get(), &FriendsData::getFriendCount); }
void DataManager::setFriendsCount(int count) { callIf(friends_.get(), &FriendsData::setFriendCount, count); }
int DataManager::getFollowerCount() const { return callIf(friends_.get(), &FriendsData::getFollowerCount); }
void DataManager::setFollowerCount(int count)
{
    callIf(friends_.get(), &FriendsData::setFollowerCount, count);
}
bool DataManager::isExistFollower(const std::string& userID) const
{
    return callIf(friends_.get(), &FriendsData::isExistFollower, userID);
}
void DataManager::deleteFollower(const std::string& userID)
{
    callIf(friends_.get(), &FriendsData::deleteFollower, userID);
}
void DataManager::resetFriendList() { callIf(friends_.get(), &FriendsData::resetFriendData); }
void DataManager::resetFollowerList() { callIf(friends_.get(), &FriendsData::resetFollowData); }
FriendItem* DataManager::getNextFriend(const std::string& userID) const
{
    return callIf(friends_.get(), &FriendsData::getNextFriend, userID);
}
FriendItem* DataManager::getPrevFriend(const std::string& userID) const
{
    return callIf(friends_.get(), &FriendsData::getPrevFriend, userID);
}
bool DataManager::isAddedFriend(const std::string& userID) const
{
    return callIf(friends_.get(), &FriendsData::isAddedFriend, userID);
}
bool DataManager::isFriendFacebook(const std::string& id) const
{
    return callIf(friends_.get(), &FriendsData::isFriendFacebook, id);
}
void DataManager::resetAddFriendInfo() { callIf(friends_.get(), &FriendsData::resetAddFriendInfo); }
void DataManager::setFavorite(const std::string& userID, bool favorite)
{
    callIf(friends_.get(), &FriendsData::setFavorite, userID, favorite);
}
void DataManager::setVisit(const std::string& userID)
{
    callIf(friends_.get(), &FriendsData::setVisit, userID);
}
void DataManager::setFarmStayMark(const std::string& userID)
{
    callIf(friends_.get(), &FriendsData::setFarmStayMark, userID);
}

void DataManager::decreaseHeartCount(const std::string& userID)
{
    callIf(friends_.get(), &FriendsData::decreaseHeartCount, userID);
    // The couple data holds a heart count of its own, apart from the friend list, so both are
    // lowered. The count stops at zero: 3 becomes 2, and 0 is raised to 1 first and stays 0.
    if (isMyCoupleTown(userID)) setCoupleHeartCnt(std::max(getCoupleHeartCnt(), 1) - 1);
}

void DataManager::setSearchFriendList(const Array* players, int count)
{
    friends()->setSearchFriendCount(count);
    friends()->setSearchFriendData(players);
}
Ref<Array> DataManager::getSearchFriendInfo() const
{
    return callIf(friends_.get(), &FriendsData::getSearchData);
}
int DataManager::getSearchCount() const { return callIf(friends_.get(), &FriendsData::getSearchFriendCount); }
void DataManager::resetSearchList() { callIf(friends_.get(), &FriendsData::resetSearchList); }
void DataManager::setRecentVisitors(const Array* players)
{
    // Null is ignored and leaves the earlier visitors in place, instead of clearing them. Nothing
    // is stored either while there is no friend data.
    if (players) callIf(friends_.get(), &FriendsData::setRecentVisitors, players);
}
Array* DataManager::getRecentVisitors() const
{
    return callIf(friends_.get(), &FriendsData::getRecentVisitors);
}

void DataManager::setRecommendFriendList(const Dictionary* players)
{
    // Keeps a copy, and null forgets the earlier recommendations.
    recommended_ = players ? players->copy() : Ref<Dictionary>();
}

Array* DataManager::getRecommendFriendList(int language) const
{
    constexpr int kAllLanguages = 10;
    // Numbers from 0 to 9 name a language and 10 stands for all of them. Anything else gives null,
    // as does a call before the first list has come.
    if (!recommended_ || language < 0 || language > kAllLanguages) return nullptr;
    return recommended_->array(language == kAllLanguages ? "ALL" : languageCode(language));
}

// The -1 means that nothing is known yet, which callers can tell from a real count of 0. The two
// other reward and invitation counts below do the same.
int DataManager::getFRewardCount() const { return friends_ ? friends_->getFRewardCount() : -1; }
void DataManager::setFRewardCount(int count) { friends()->setFRewardCount(count); }
int DataManager::getInviteRewardCount() const { return friends_ ? friends_->getInviteRewardCount() : -1; }
void DataManager::setInviteRewardCount(int count) { friends()->setInviteRewardCount(count); }
int DataManager::getInviteCount() const { return friends_ ? friends_->getInviteCount() : -1; }
void DataManager::setInviteCount(int count) { friends()->setInviteCount(count); }

// --- Friends of the messenger

void DataManager::setKakaoList(const Array* all, const Array* playing)
{
    friends()->setKakaoData(all, playing);
}
Ref<Array> DataManager::getKakaoList() const { return callIf(friends_.get(), &FriendsData::getKakaoData); }
void DataManager::setUseKakaoFriendList(const Array* list) { friends()->setUseKakaoFriendData(list); }
Ref<Array> DataManager::getUseKakaoFriendList() const
{
    return callIf(friends_.get(), &FriendsData::getUseKakaoFriendData);
}
Dictionary* DataManager::isKakaoFriend(const std::string& id) const
{
    return callIf(friends_.get(), &FriendsData::isKakaoFriend, id);
}
bool DataManager::isKakaoFriendNotCheckBlock(const std::string& id) const
{
    return callIf(friends_.get(), &FriendsData::isKakaoFriendNotCheckBlock, id);
}
std::string DataManager::getKakaoFriendName(const std::string& id) const
{
    return callIf(friends_.get(), &FriendsData::getKakaoFriendName, id);
}
void DataManager::setKakaoAddSuccess(const std::string& id)
{
    callIf(friends_.get(), &FriendsData::setKakaoAddSuccess, id);
}
void DataManager::setKakaoAddFail(const std::string& id)
{
    callIf(friends_.get(), &FriendsData::setKakaoAddFail, id);
}
void DataManager::addInvitedKakaoFriend(const std::string& id) { friends()->addInvitedKakaoFriend(id); }
// Unlike most getters here, this one goes through friends(), so a mere look creates the friend
// data if it is missing.
Dictionary* DataManager::getSleepUserList() { return friends()->getSleepUserList(); }
void DataManager::addSleepUserKakaoFriend(const std::string& id) { friends()->addSleepUserKakaoFriend(id); }
void DataManager::removeSleepUserKakaoFriend(const std::string& id)
{
    friends()->removeSleepUserKakaoFriend(id);
}

// Stores nothing in spite of its name. It turns the server's text into the form to be shown, and
// each of the setters below keeps the result in its own member.
std::string DataManager::setKakaoMsg(const std::string& text) { return shownText(text); }

std::string DataManager::templateOr(const std::string& fromServer, const char* localeKey) const
{
    // The fallback is looked up on each read, not when the server's text arrives, so it comes from
    // the locale table of that moment.
    return fromServer.empty() ? getLocaleString(localeKey) : fromServer;
}

void DataManager::setKakaoFarmstayRequest(const std::string& text) { farmStayRequest_ = setKakaoMsg(text); }
std::string DataManager::getKakaoFarmstayRequest() const
{
    return templateOr(farmStayRequest_, Text::kAsksForFarmStay);
}
void DataManager::setKakaoFarmstayInvited(const std::string& text) { farmStayInvited_ = setKakaoMsg(text); }
std::string DataManager::getKakaoFarmstayInvited() const
{
    return templateOr(farmStayInvited_, Text::kInvitesToFarmStay);
}
void DataManager::setKakaoMsgRegister(const std::string& text) { msgRegister_ = setKakaoMsg(text); }
std::string DataManager::getKakaoMsgRegister() const
{
    return templateOr(msgRegister_, Text::kSellsSomething);
}
void DataManager::setKakaoMsgSell(const std::string& text) { msgSell_ = setKakaoMsg(text); }
std::string DataManager::getKakaoMsgSell() const { return templateOr(msgSell_, Text::kHasBoughtFromYou); }
void DataManager::setKakaoMsgInvite(const std::string& text) { msgInvite_ = setKakaoMsg(text); }
std::string DataManager::getKakaoMsgInvite() const
{
    return templateOr(msgInvite_, Text::kInvitationMessage);
}
void DataManager::setKakaoMsgAwake(const std::string& text) { msgAwake_ = setKakaoMsg(text); }
std::string DataManager::getKakaoMsgAwake() const { return templateOr(msgAwake_, Text::kFieldsMissYou); }

// --- Messages

MessageData* DataManager::messages()
{
    // Follows the pattern of friends(): writers create the holder, most readers use messages_ and
    // accept that it may be null.
    if (!messages_) messages_ = make<MessageData>();
    return messages_;
}

void DataManager::setGuestBookList(const Array* entries, int next, bool replace)
{
    messages()->setGuestDataNext(next);
    // Must run before the entries are passed on below, for both ways of storing them, so that
    // MessageData gets secret entries with their text already hidden.
    hideSecretEntries(entries);
    if (!replace) return messages()->addGuestBookData(entries);
    messages()->resetGuestBookData();
    messages()->setGuestBookData(entries);
}

// Only the writer and the town's owner can read a secret entry.
void DataManager::hideSecretEntries(const Array* entries) const
{
    for (auto& entry : all<Dictionary>(entries)) {
        std::string writer = entry->text("from");
        // An entry is also open to everybody if its "from" equals its own "uid", or if its
        // "secret" is anything other than "Y". The user's own entries stay readable in other
        // towns.
        bool readable = isMyTown() || writer == getUserID() || writer == entry->text("uid") ||
                        entry->text("secret") != "Y";
        // Set on readable entries too, so that "block" is there for whoever shows the list.
        entry->set("block", readable ? "N" : "Y");
        if (readable) continue;
        // Overwrites the dictionaries themselves, so the original values are gone from this list
        // afterwards. That is why the writer is read into a string of its own before.
        for (const char* key : {"from", "name", "time"}) entry->set(key, "blocked");
        entry->set("text", getLocaleString(Text::kSecretEntry));
    }
}

void DataManager::setMsgCenterList(const Array* entries, bool next, bool replace)
{
    messages()->setMsgDataNext(next);
    if (!replace) return messages()->addMsgCenterData(entries);
    messages()->resetMsgCenterData();
    messages()->setMsgCenterData(entries);
}

void DataManager::setMsgCenterCount(int count)
{
    MessageData* holder = messages();
    // A count below 1 leaves the known total as it is, though the holder has been created by then.
    if (count >= 1) holder->setMsgDataTotal(count);
}

Array* DataManager::getMsgDataList(MESSAGE_TYPE type) const
{
    return callIf(messages_.get(), &MessageData::getMsgData, type);
}
int DataManager::getMsgDataCount(MESSAGE_TYPE type) const
{
    return callIf(messages_.get(), &MessageData::getMsgDataCount, type);
}
bool DataManager::getMsgGetDataNext(MESSAGE_TYPE type) const
{
    return callIf(messages_.get(), &MessageData::getMsgGetNextData, type);
}
int DataManager::lastPostId(MESSAGE_TYPE type) const
{
    return callIf(messages_.get(), &MessageData::lastPostId, type);
}
bool DataManager::isFriend(MESSAGE_TYPE type, int index) const
{
    return callIf(messages_.get(), &MessageData::isFriend, type, index);
}
std::string DataManager::getFuid(MESSAGE_TYPE type, int index) const
{
    return callIf(messages_.get(), &MessageData::getFuid, type, index);
}
void DataManager::deleteMsgData(const std::string& messageID)
{
    callIf(messages_.get(), &MessageData::deleteMsgData, messageID);
}
void DataManager::setNoticeData(const Dictionary* notice) { messages()->addNoticeData(notice); }
Dictionary* DataManager::getNoticeData() const
{
    return callIf(messages_.get(), &MessageData::getNoticeData);
}
void DataManager::setNoticeValue(bool pending) { messages()->setIsNotice(pending); }
bool DataManager::getNoticeValue() const { return callIf(messages_.get(), &MessageData::getIsNotice); }
void DataManager::setAddFriendFuid(const std::string& userID) { messages()->setAddFriendFuid(userID); }
void DataManager::addFriendGuestBookTableViewUpdate()
{
    callIf(messages_.get(), &MessageData::addFriendGuestBookTableViewUpdate);
}

// --- Gifts and coupons

void DataManager::setCashGiftList(const Array* gifts, bool next, bool replace)
{
    if (!gifts_) gifts_ = make<GiftData>();
    // Must come first: it resets the page number that setGiftDataNext raises.
    if (replace) gifts_->resetGiftData();
    gifts_->setGiftDataNext(next);
    // With replace off, the new gifts are added behind the pages loaded before.
    if (replace)
        gifts_->setGiftData(gifts);
    else
        gifts_->addGiftData(gifts);
}

Array* DataManager::getGiftDataList() const { return callIf(gifts_.get(), &GiftData::getGiftData); }
bool DataManager::isGiftDataNext() const { return callIf(gifts_.get(), &GiftData::getGiftDataNext); }
// Paging starts at 1, so this is also the answer before any gift has been loaded.
int DataManager::getGiftDataLastPage() const { return gifts_ ? gifts_->getGiftDataLastPage() : 1; }
void DataManager::resetGiftData() { callIf(gifts_.get(), &GiftData::resetGiftData); }

void DataManager::setCouponDataList(Array* coupons, bool, bool)
{
    // Each call starts with a new holder, so coupons are always replaced. The two flags, which
    // matter for gifts, are ignored here.
    coupons_ = make<CouponData>();
    coupons_->setCouponData(coupons);
}

Array* DataManager::getCouponDataList() const { return callIf(coupons_.get(), &CouponData::getCouponData); }

// --- Market

namespace {

// Also clears the old list, as an open window may still hold it.
void replaceList(Ref<Array>& list, Array* by)
{
    // Without this test, setting the same array again would clear the very list that is to be
    // kept.
    if (list == by) return;
    if (list) list->clear();
    list = by;
}

int unitPrice(const Dictionary* listing)
{
    // The quantity counts as at least 1, which rules out a division by zero. The division drops
    // the remainder: a price of 100 for 3 pieces gives 33.
    return listing->integer("price") / std::max(listing->integer("qty"), 1);
}

// Listings that are parsed records are sorted by descending price, those that are still dictionaries by
// ascending price.
bool listedBefore(Object* a, Object* b)
{
    if (auto* first = as<MarketItemdata>(a), *second = as<MarketItemdata>(b); first && second) {
        // The prices are swapped between the two pairs, which turns their order round. For equal
        // objSeq, listings at 50 and 80 compare as 80 against 50, so the one at 80 comes first.
        return std::pair(first->getObjSeq(), second->getPrice()) <
               std::pair(second->getObjSeq(), first->getPrice());
    }
    auto *first = as<Dictionary>(a), *second = as<Dictionary>(b);
    // Dictionaries go by the price of one piece: 100 for 4 is 25 and comes before 90 for 3, which
    // is 30. A pair of mixed kinds fails both tests and counts as unordered.
    return first && second &&
           std::pair(first->integer("objSeq"), unitPrice(first)) <
               std::pair(second->integer("objSeq"), unitPrice(second));
}

}  // namespace

void DataManager::setRegiMarketDataList(Array* listings) { replaceList(ownListings_, listings); }
void DataManager::ReleaseRegiMarketDataList() { replaceList(ownListings_, nullptr); }

void DataManager::setMarketPlaceDataList(Array* listings)
{
    // Sorts the caller's own array in place. The listings are grouped by objSeq first, and the
    // price decides only within a group.
    if (listings) listings->sort(listedBefore);
    // The old list is let go without being cleared, unlike the player's own listings. An array
    // still held elsewhere keeps its entries.
    marketPlace_ = listings;
}

void DataManager::setMarketSearchDataList(Array* listings) { marketSearch_ = listings; }

// --- Boxes

namespace {

template <class Test>
Ref<Array> boxesThat(const Array* boxes, Test test)
{
    // The result is a new array that shares the boxes with the source. Adding or removing entries
    // leaves the source alone, but changing a box changes it for both.
    auto found = make<Array>();
    for (auto& box : all<THRandomBox>(boxes)) {
        if (test(box)) found->add(box);
    }
    return found;
}

Ref<Array> boxesOfGame(Array* boxes, RANDOMBOXBUY_TYPE game)
{
    // For kAny the stored list itself is returned, not a copy. Clearing the boxes later empties it
    // for the caller as well.
    if (!boxes || game == BoxSale::kAny) return boxes;
    // A value outside the range from kDiscount to kLimited gives an empty list, even if a box
    // carries that same value.
    bool known = game >= BoxSale::kDiscount && game <= BoxSale::kLimited;
    return boxesThat(boxes, [&](THRandomBox* box) { return known && box->getGame() == game; });
}

void clearBoxes(Ref<Array>& boxes)
{
    for (auto& box : all<THRandomBox>(boxes)) {
        // The reward lists are emptied before the boxes are dropped, because whoever still holds a
        // box or its rewards would otherwise keep them filled.
        if (box->getRewardList()) box->getRewardList()->clear();
    }
    replaceList(boxes, nullptr);
}

}  // namespace

void DataManager::setRandomBoxList(Array* boxes) { replaceList(randomBoxes_, boxes); }
Ref<Array> DataManager::getRandomBoxListWithType(RANDOMBOXBUY_TYPE game) const
{
    return boxesOfGame(randomBoxes_, game);
}
void DataManager::clearRandomBoxList() { clearBoxes(randomBoxes_); }
void DataManager::setVipRandomBoxList(Array* boxes) { replaceList(vipRandomBoxes_, boxes); }
Ref<Array> DataManager::getVipRandomBoxListWithType(RANDOMBOXBUY_TYPE game) const
{
    return boxesOfGame(vipRandomBoxes_, game);
}
void DataManager::clearVipRandomBoxList() { clearBoxes(vipRandomBoxes_); }
void DataManager::setPackageBoxList(Array* boxes) { replaceList(packages_, boxes); }

Ref<Array> DataManager::getPackageBoxListWithType(RANDOMBOX_SHOP_TAB_TYPE tab) const
{
    // As with the other boxes, the tab for all returns the stored list itself, or null if there is
    // none.
    if (!packages_ || tab == PackageTab::kAll) return packages_;
    auto currency = Coding::kPackageTab.decode(tab);
    return boxesThat(packages_, [&](THRandomBox* box) {
        // The first test is needed for tabs that stand for no currency: such a tab and a box type
        // that can't be decoded either could otherwise count as equal.
        return currency && Coding::kBox.decode(box->getType()) == currency;
    });
}

void DataManager::clearPackageBoxList() { clearBoxes(packages_); }

// --- Trains

void DataManager::setTrainInfo(const Dictionary* trains)
{
    trains_ = make<Array>();
    if (trains) {
        // The keys are dropped, so a train is later found by its position in the order of the
        // dictionary, which is the index that getTrainInfo takes.
        for (auto& [key, train] : *trains) trains_->add(make<TrainInfo>(as<Dictionary>(train)));
    }
    // Called for null as well, so the badge follows when the trains are taken away.
    uiManager()->refreshTrainBadge();
}

TrainInfo* DataManager::getTrainInfo(int index) const
{
    return trains_ ? trains_->at<TrainInfo>(index) : nullptr;
}

// The server sends the numbers of the open slots: 1; 1 and 2; 1 and 3; or all three. Their sum tells the
// cases apart.
void DataManager::setTrainOpenInfo(const Array* slots)
{
    int sum = 0;
    if (slots) {
        for (auto& slot : *slots) sum = boundedSum(sum, toInt(textOf(slot)));
    }
    // The stored value is a code for the case, not the number of slots: slots 1 and 3 add up to 4
    // and give code 3, although two are open. No slots, or a sum not listed, gives 0.
    openTrains_ = sum == 1 ? 1 : sum == 3 ? 2 : sum == 4 ? 3 : sum == 6 ? 4 : 0;
}

int DataManager::getTrainRewardCnt() const
{
    int64_t now = getServerTimeByMSec();
    // A start time of 0 marks a train that isn't under way and has nothing to collect. One whose
    // end time is exactly now already counts.
    return int(std::ranges::count_if(all<TrainInfo>(trains_), [now](auto& train) {
        return train->getStartTime() != 0 && train->getEndTime() <= now;
    }));
}

// --- The couple

void DataManager::setCoupleData(const Dictionary* data)
{
    // The old state goes before the check for null, so null means no couple and no requests. In
    // that case the "next" flag and the number of received proposals keep their values.
    couple_.reset();
    coupleRequest_.reset();
    coupleRequestsReceived_.reset();
    if (!data) return;
    if (auto* request = data->dictionary("request")) coupleRequest_ = request->copy();
    if (auto* received = data->array("receive")) coupleRequestsReceived_ = received->copy();
    if (auto* couple = data->dictionary("couple")) {
        couple_ = couple->copy();
        // The partner is marked only if the friend list is already there and contains them. A list
        // loaded later isn't marked by this call.
        if (auto* partner = friends_ ? friends_->findFriend(couple_->text("fuid")) : nullptr)
            partner->setIsCouple(true);
    }
    setIsNextRequestCouple(data->text("next") == "Y");
    // Only a count that was really sent replaces the known one, so an answer without the field
    // doesn't set it to zero.
    if (data->has("receive_total_cnt")) setReceivedProposeCount(data->integer("receive_total_cnt"));
}

void DataManager::addReceiveredCoupleRequest(const Array* requests)
{
    if (!requests) return;
    if (!coupleRequestsReceived_) coupleRequestsReceived_ = make<Array>();
    // Appends to the requests already there, as further pages do, while setCoupleData starts over.
    coupleRequestsReceived_->addAll(requests);
}

bool DataManager::canCoupleRequest() const
{
    bool asked = coupleRequestsReceived_ && !coupleRequestsReceived_->empty();
    // Four things must hold: no partner, no request of one's own, none waiting from others, and
    // the permission from the server's "next" field.
    return !couple_ && !coupleRequest_ && !asked && mayRequestCouple_;
}

int DataManager::getCoupleFarmStayCnt() const { return couple_ ? couple_->integer("todayFarmstayCnt") : 0; }
void DataManager::setCoupleFarmStayCnt(int count)
{
    // Written as text into the couple's own data, where getCoupleFarmStayCnt reads it back as a
    // number. Without a couple the count is dropped. The heart count works the same way.
    if (couple_) couple_->set("todayFarmstayCnt", std::to_string(count));
}
int DataManager::getCoupleHeartCnt() const { return couple_ ? couple_->integer("todayHeartCnt") : 0; }
void DataManager::setCoupleHeartCnt(int count)
{
    if (couple_) couple_->set("todayHeartCnt", std::to_string(count));
}

bool DataManager::isMyCoupleTown(const std::string& userID) const
{
    // An empty id never matches, not even if the partner's "fuid" is empty too.
    return couple_ && !userID.empty() && userID == couple_->text("fuid");
}

bool DataManager::showCouplePanel(const std::string& userID) const
{
    // The panel is hidden only in the town of visitedPartner_. As long as that is empty, it is
    // shown everywhere.
    return visitedPartner_.empty() || userID != visitedPartner_;
}

std::pair<int, int> DataManager::getRemainCoupleTime() const
{
    using namespace CoupleTime;
    if (!couple_) return {0, kNoCouple};
    // The expiry time is in seconds and the server time in milliseconds, so the latter is divided
    // by 1000 before the two are compared.
    int64_t left = wideDifference(couple_->integer64("expireTm"), getServerTimeByMSec() / 1000);
    // Exactly 0 seconds left isn't over yet and falls through to the last case, under a minute.
    if (left < 0) return {0, kOver};
    // Only the largest unit that fits is given, rounded down: 90000 seconds are 1 day and 7199
    // seconds are 1 hour. The second value of the pair tells the unit, so the tests must run from
    // large to small.
    if (left >= kDay) return {bounded(left / kDay), kDays};
    if (left >= kHour) return {bounded(left / kHour), kHours};
    if (left >= kMinute) return {bounded(left / kMinute), kMinutes};
    return {0, kUnderAMinute};
}

// --- Villagers that friends sent

namespace {

std::string textOr(const Dictionary* villager, const char* key, const char* otherwise)
{
    // The fallback is for a null villager or a missing key. A key with an empty text is returned
    // as it is.
    return villager && villager->has(key) ? villager->text(key) : otherwise;
}

}  // namespace

std::string DataManager::getSocialVilID(const Dictionary* villager)
{
    return textOr(villager, "villager", "");
}
std::string DataManager::getSocialVilUrl(const Dictionary* villager) { return textOr(villager, "fpic", ""); }
std::string DataManager::getSocialVilLv(const Dictionary* villager)
{
    // Goes through a number and back, so the caller always gets the plain digits of an int.
    return std::to_string(toInt(textOr(villager, "flv", "0")));
}
std::string DataManager::getSocialVilRewardType(const Dictionary* villager)
{
    return textOr(villager, "rewardType", "H");
}
std::string DataManager::getSocialVilCount(const Dictionary* villager)
{
    return textOr(villager, "tCnt", "0");
}
std::string DataManager::getSocialVilRewardCount(const Dictionary* villager)
{
    return textOr(villager, "rewardCnt", "0");
}
std::string DataManager::getSocialVilFuid(const Dictionary* villager) { return textOr(villager, "fuid", ""); }

bool DataManager::getSocialVil(const Dictionary* villager)
{
    // "flv" must not be empty, while the two counts need only be present. A villager lacking one
    // of them is never reported.
    if (!villager || villager->text("flv").empty() || !villager->has("tCnt") || !villager->has("aCnt"))
        return false;
    int touches = villager->integer("tCnt");
    // True while the two counts differ: 3 against 1 gives true, 3 against 3 gives false. A "tCnt"
    // of 0 gives false whatever the other is.
    return touches != 0 && touches != villager->integer("aCnt");
}

void DataManager::setSocialVilData(const std::string& villagerID)
{
    for (auto& villager : all<Dictionary>(getVillagerData())) {
        // Making both counts equal is what turns getSocialVil to false for this villager. It
        // changes the shared dictionaries in place, and the loop goes on, so every entry with this
        // id is covered.
        if (villager->text("villager") == villagerID) villager->set("aCnt", villager->text("tCnt"));
    }
}

void DataManager::resetSocialVilCount()
{
    // Does for all villagers what setSocialVilData does for one, so that getSocialVil is false for
    // each until a count changes again.
    for (auto& villager : all<Dictionary>(getVillagerData())) villager->set("aCnt", villager->text("tCnt"));
}

// --- Other lists

void DataManager::setDoNotBuySeed(const Array* ids) { seedsNotToBuy_ = ids ? ids->copy() : Ref<Array>(); }

void DataManager::addDoNotBuySeed(const std::string& id)
{
    // An id can be added before any list has come from the server. Ids that are already in the
    // list are added again.
    if (!seedsNotToBuy_) seedsNotToBuy_ = make<Array>();
    seedsNotToBuy_->add(id);
}

void DataManager::setPurchasedSkinList(const Array* skins)
{
    boughtSkins_ = skins ? skins->copy() : Ref<Array>();
}

void DataManager::setLvUpSaleData(const Dictionary* sale)
{
    levelUpSale_ = sale ? sale->copy() : Ref<Dictionary>();
    // Also called when the sale is cleared with null, and only after the new data is in place, so
    // the menu can read it.
    uiManager()->refreshSaleMenu();
}
