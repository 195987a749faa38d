/*
 * Moves the values that several replies share from parsed dictionaries into DataManager and the
 * managers beside it, then refreshes what the screen shows. Most of the store functions first test
 * whether a key is there, because a reply may carry only part of the data and a missing key must
 * leave the stored value alone. Functions that store and refresh do so in that order, since the
 * refresh calls receive no values themselves. The rest looks up object records, turns message
 * codes into text and shows alerts.
 */
#include "net/replies/Reply.h"

#include "data/codes/Currency.h"
#include "data/codes/texts/Start.h"
#include "data/records/MapObj.h"
#include "data/records/shop/MarketItemdata.h"
#include "data/records/social/CouponData.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "data/util/Items.h"
#include "data/util/Util.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "quest/events/AttendEventManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/screens/UIManager.h"

namespace reply {

namespace {

// Ties a currency letter to the call that adds an amount and the call that redraws that currency.
// Both are member pointers, so `pay` needs no branch for each currency.
struct Payment {
    const char* letter;
    void (DataManager::*add)(int);
    void (UserStateManager::*refresh)();
};
constexpr Payment kPayments[] = {
    {"G", &DataManager::plusUserGold, &UserStateManager::updateUserGold},
    {"C", &DataManager::plusUserCash, &UserStateManager::updateUserCash},
    {"H", &DataManager::plusUserHeart, &UserStateManager::updateUserHeart},
    {"E", &DataManager::plusUserExp, &UserStateManager::updateUserExp},
};

// Ties a key of "userInfo" to its setter. The setters take text, so storeCounters formats the
// number first.
struct Counter {
    std::string_view key;
    void (DataManager::*set)(const std::string&);
};
// Has a row for each key in kCounters. storeCounters silently skips a key without a row, so a new
// counter needs an entry in both places.
constexpr Counter kSetters[] = {
    {"gold", &DataManager::setUserGold},     {"cash", &DataManager::setUserCash},
    {"heart", &DataManager::setUserHeart},   {"exp", &DataManager::setUserExp},
    {"coupon", &DataManager::setUserCoupon}, {"market", &DataManager::setUserMarket},
};

// Shows the first calendar event that is marked for today and has an index. Later matches are
// ignored, because the loop returns at once.
void storeAttendance(const Array* events)
{
    constexpr int kCalendar = 1;  // "evt_type"
    auto* attendance = AttendEventManager::shareManager();
    // Switched off first, so that an event from an earlier reply doesn't stay when this one has
    // none for today.
    attendance->setShowEvent(false, 0);
    for (auto& event : all<Dictionary>(events)) {
        if (event->get<String>("evt_idx") && event->integer("evt_type") == kCalendar &&
            event->boolean("evt_today"))
            return attendance->setShowEvent(true, event->integer("evt_idx"));
    }
}

}  // namespace

void storeCounters(const Dictionary* userInfo, std::initializer_list<const char*> keys)
{
    for (const char* key : keys) {
        // Tests for presence and not for the value: a "gold" of "0" is stored as 0, while a
        // missing "gold" keeps the old amount.
        if (!userInfo->get<String>(key)) continue;
        for (auto& counter : kSetters) {
            // The key is a string_view, so this compares characters and not the addresses of two
            // literals.
            if (counter.key == key)
                (dataManager()->*counter.set)(formatText("%lld", userInfo->integer64(key)));
        }
    }
}

void storePurse(const Dictionary* userInfo)
{
    storeCounters(userInfo, {"gold", "cash", "heart"});
    storeMembership(userInfo);
    refreshPurse();
}

void storeAllCounters(const Dictionary* userInfo)
{
    storeCounters(userInfo, kCounters);
    storeMembership(userInfo);
    refreshPurseAndExperience();
}

// Does nothing in the player's own town or without "userInfo". Membership isn't touched here,
// unlike in storePurse.
void storePaidAbroad(const Dictionary* data, std::initializer_list<const char*> keys)
{
    auto* userInfo = data->dictionary("userInfo");
    if (!userInfo || dataManager()->isMyTown()) return;
    storeCounters(userInfo, keys);
    refreshPurse();
}

void storeMembership(const Dictionary* userInfo)
{
    if (userInfo->get<String>("grade_end"))
        dataManager()->setUnionExpireTime(wholeNumber(userInfo, "grade_end"));
    // Runs even without "grade_end" and then uses what the store already holds. During a visit the
    // mark is left as it is, because the town on screen isn't the player's.
    if (dataManager()->isMyTown()) uiManager()->setUnionMember(dataManager()->unionMember());
}

void refreshPurse()
{
    if (!gameManager()->isDataReady()) return;
    userState()->updateUserGold();
    userState()->updateUserCash();
    userState()->updateUserHeart();
}

void refreshPurseAndExperience()
{
    refreshPurse();
    // Needs its own check, because the one in refreshPurse only ends that function.
    if (gameManager()->isDataReady()) userState()->updateUserExp();
}

// Until the town's data are loaded, the game still has the level of a new player.
void storeLevel(const Dictionary* userInfo)
{
    if (!gameManager()->isDataReady()) return;
    // Both keys are required: a level without "lvup" changes nothing.
    if (userInfo->get<String>("lv") && userInfo->get<String>("lvup")) {
        gameManager()->setLevel(userInfo->integer("lv"), userInfo->boolean("lvup"));
    }
}

void storeLevelUpSale(const Dictionary* userInfo)
{
    // A reply without "popup" keeps the stored offer.
    if (UpdateConfig::getBUY_RECOMMEND() && userInfo->has("popup"))
        dataManager()->setLvUpSaleData(userInfo->dictionary("popup"));
}

void storeCoupons(const Array* book)
{
    auto coupons = CouponData::parseBook(book, {"U", "E"});
    dataManager()->setCouponDataList(coupons);
}

void storeOptions(const Dictionary* data)
{
    auto* options = data->dictionary("options");
    if (!options) return;
    if (options->get<String>("ponapv")) dataManager()->setShowPona(options->boolean("ponapv"));
    if (options->get<String>("dailybonuse"))
        dataManager()->setForceDailyBonus(options->boolean("dailybonuse"));
}

// Each list is replaced only when the reply contains it, so a reply with followers alone leaves
// the friends untouched.
void storeFriends(const Dictionary* data)
{
    auto* store = dataManager();
    auto countOf = [&](const char* key, const Array* list) {
        // The reply's count goes before the length of the list, which may be shorter. With 12
        // entries, a "friendCount" of 40 gives 40, and a count of 0 gives 12.
        int count = data->integer(key);
        return count ? count : list->count();
    };
    if (auto* friends = data->array("friendsInfo"))
        store->setFriendList(friends, countOf("friendCount", friends), true);
    if (auto* followers = data->array("follower"))
        store->setFollowerList(followers, countOf("followerCount", followers), true);
}

// The caller names the key of the list, and the login uses "farmstays". The limits and the secret
// stays have the same keys for all callers.
void storeFarmStays(const Dictionary* data, const char* listKey)
{
    if (data->get<String>("farmstayLimit")) dataManager()->setFarmStayLimit(data->integer("farmstayLimit"));
    if (auto* stays = data->array(listKey)) dataManager()->setFarmStayList(stays);
    storeSecretFarmStays(data);
}

void storeSecretFarmStays(const Dictionary* data)
{
    if (data->get<String>("farmstaySecretLimit"))
        dataManager()->setFarmStaySecretLimit(data->integer("farmstaySecretLimit"));
    if (auto* stays = data->array("farmstaySecretList")) dataManager()->setSecretFarmStayList(stays);
}

// Once "villActList" is there, both lists and the bad count are replaced together. Only the time
// is optional and otherwise keeps its old value.
void storeVillagerActions(const Dictionary* data)
{
    auto* actions = data->dictionary("villActList");
    if (!actions) return;
    auto all = Util::DodelimiterValue(actions->text("villAllList"), ',');
    auto current = Util::DodelimiterValue(actions->text("villCurrentList"), ',');
    dataManager()->setVilActAllList(all);
    dataManager()->setVilActCurrentList(current);
    dataManager()->setBadVilCount(actions->integer("badCount"));
    if (actions->get<String>("villActTime"))
        dataManager()->setVilActServerTime(actions->integer64("villActTime"));
}

void storeNewMessages(const Dictionary* data)
{
    // Without new messages, or without their count, the stored count and the badge stay as they
    // were.
    if (!data->boolean("newMsg") || !data->get<String>("newMsgCount")) return;
    dataManager()->setNewMsgCenter(data->integer("newMsgCount"));
    uiManager()->updateMsgCenterBadge();
}

void storeNews(const Dictionary* data)
{
    auto* store = dataManager();
    if (data->get<String>("newPost")) store->setNewGuestBook(data->boolean("newPost"));
    storeNewMessages(data);
    if (auto* offers = data->dictionary("tapjoyStatus")) store->setTapJoyInfoData(offers);
    // Behind a switch of the configuration. When it is off, the attendance event is neither shown
    // nor cleared here.
    if (UpdateConfig::getATTEND_EVENT()) storeAttendance(data->array("eventInfo"));
}

void storeTrains(const Dictionary* data)
{
    if (auto* trains = data->dictionary("trainQuest")) dataManager()->setTrainInfo(trains);
    if (auto* opened = data->array("openedTrain")) dataManager()->setTrainOpenInfo(opened);
}

Ref<Array> listingsOf(const Dictionary* data)
{
    auto listings = make<Array>();
    // Wraps each raw entry in a record of its own, in the order of the reply.
    for (auto& listing : all<Dictionary>(data->array("market")))
        listings->add(make<MarketItemdata>(listing.get()));
    return listings;
}

void storePosts(const Dictionary* data, bool more, bool replace)
{
    dataManager()->setGuestBookList(data->array("posts"), more, replace);
}

void storeNotice(const Dictionary* data)
{
    auto* notices = data->array("notices");
    dataManager()->setNoticeData(notices ? notices->at<Dictionary>(0) : nullptr);
}

bool payCurrency(const std::string& letter, int amount)
{
    // The letter must pass the coding before anything is paid, and && skips `pay` otherwise. This
    // keeps out "E", which has a row in kPayments.
    return Coding::kLetter.decode(letter) && pay(letter, amount);
}

// Adds the amount first and redraws after it. A letter without a row returns false and changes
// nothing, so callers can go on to treat it as something other than a currency.
bool pay(const std::string& letter, int amount)
{
    for (auto& payment : kPayments) {
        if (letter != payment.letter) continue;
        (dataManager()->*payment.add)(amount);
        (userState()->*payment.refresh)();
        return true;
    }
    return false;
}

void useUp(int id, int amount)
{
    Ref<MapObj> goods = objectOf(id);
    if (!goods) return;
    // The amount on this new record is the number to take away, not what remains. An id that the
    // tables lack has ended the function before.
    goods->setAmount(amount);
    dataManager()->usingItemInInven(goods);
}

Ref<MapObj> objectOf(int id) { return MapObj::knownWithID(id); }

// Looks up twice, first the maker and then the product id it names. Null when either record is
// missing.
Ref<MapObj> productOf(int id)
{
    Ref<MapObj> maker = objectOf(id);
    return maker ? objectOf(maker->getProduct_id()) : nullptr;
}

int64_t wholeNumber(const Dictionary* data, const std::string& key)
{
    return engine::wholeNumber(data->text(key));
}

std::string messageOf(const std::string& code)
{
    // An empty result means that the code has no text, and the general error message takes its
    // place.
    std::string text = dataManager()->getDefineString(code);
    return text.empty() ? unexplained() : text;
}

// A text counts as a code when it contains "ER0" anywhere. "ER003" is looked up, while "Closed
// today" comes back unchanged. A longer sentence with "ER0" in it is looked up as a whole and, if
// unknown, becomes the general message.
std::string message(const std::string& text) { return contains(text, "ER0") ? messageOf(text) : text; }

std::string unexplained() { return dataManager()->getDefineString(StartText::kNoConnection); }

std::string messageOrUnexplained(const Dictionary* data)
{
    // Null data and an empty "message" end the same way, so callers may pass what a failed reply
    // left.
    std::string text = data ? message(data->text("message")) : std::string();
    return text.empty() ? unexplained() : text;
}

void goHome()
{
    uiManager()->reloadTownScene();
    gameManager()->getRecentData(true);
}

void leaveFormerFriend()
{
    uiManager()->closeFriendProfileView();
    uiManager()->setIsDelFriend(true);
    goHome();
}

void alert(const std::string& text, ITHAlertView* listener, int tag)
{
    auto window = make<THAlertView>();
    if (!window->initWithType(AlertType::kOk, AlertIcon::kNotice, text, listener)) return;
    // A tag of 0, the default, means that the caller needs none.
    if (tag) window->setTag(tag);
    // This reference is what keeps the handler alive until the player answers. The cast is needed
    // because the listener arrives as a bare interface pointer.
    window->setUserObject(as<Object>(listener));
    window->show();
}

}  // namespace reply
