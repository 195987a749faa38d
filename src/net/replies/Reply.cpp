#include "net/replies/Reply.h"

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "data/util/Util.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "quest/events/AttendEventManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/screens/UIManager.h"

namespace reply {

namespace {

struct Currency {
    const char* letter;
    void (DataManager::*add)(int);
    void (UserStateManager::*refresh)();
};
constexpr Currency kCurrencies[] = {
    {"G", &DataManager::plusUserGold, &UserStateManager::updateUserGold},
    {"C", &DataManager::plusUserCash, &UserStateManager::updateUserCash},
    {"H", &DataManager::plusUserHeart, &UserStateManager::updateUserHeart},
    {"E", &DataManager::plusUserExp, &UserStateManager::updateUserExp},
};

struct Counter {
    std::string_view key;
    void (DataManager::*set)(const std::string&);
};
constexpr Counter kCounters[] = {
    {"gold", &DataManager::setUserGold},     {"cash", &DataManager::setUserCash},
    {"heart", &DataManager::setUserHeart},   {"exp", &DataManager::setUserExp},
    {"coupon", &DataManager::setUserCoupon}, {"market", &DataManager::setUserMarket},
};

Ref<MapObj> couponFrom(const std::string& entry)
{
    enum { Uid, Item, Amount, Letter, Start, Expiry, FieldCount };
    auto fields = Util::DodelimiterValue(entry);
    if (fields->count() < FieldCount || toInt(fields->textAt(Amount)) < 1) return nullptr;
    Ref<MapObj> coupon = objectOf(toInt(fields->textAt(Item)));
    if (!coupon) return nullptr;
    coupon->setUid(wholeNumber(fields->textAt(Uid)));
    coupon->setAmount(toInt(fields->textAt(Amount)));
    coupon->setStartTime(wholeNumber(fields->textAt(Start)));
    coupon->setExpireTime(wholeNumber(fields->textAt(Expiry)));
    std::string letter = fields->textAt(Letter);
    if (letter == "U" || letter == "E") coupon->setSeed_type(0);
    return coupon;
}

}  // namespace

void storeCounters(const Dictionary* userInfo, std::initializer_list<const char*> keys)
{
    for (const char* key : keys) {
        if (!userInfo->get<String>(key)) continue;
        for (auto& counter : kCounters) {
            if (counter.key == key) (dataManager()->*counter.set)(format("%lld", userInfo->integer64(key)));
        }
    }
}

void storeMoney(const Dictionary* data)
{
    auto* userInfo = data->dictionary("userInfo");
    if (!userInfo) return;
    storeCounters(userInfo, {"gold", "cash", "heart"});
    refreshHud(false);
}

void storeMembership(const Dictionary* userInfo)
{
    if (userInfo->get<String>("grade_end"))
        dataManager()->setUnionExpireTime(wholeNumber(userInfo, "grade_end"));
    if (dataManager()->isMyTown()) uiManager()->setUnionMember(dataManager()->unionMember());
}

void refreshHud(bool experience)
{
    if (!gameManager()->isDataReady()) return;
    userState()->updateUserGold();
    userState()->updateUserCash();
    userState()->updateUserHeart();
    if (experience) userState()->updateUserExp();
}

void storeLevel(const Dictionary* userInfo)
{
    if (userInfo->get<String>("lv") && userInfo->get<String>("lvup")) {
        gameManager()->setLevel(userInfo->integer("lv"), userInfo->boolean("lvup"));
    }
}

void storeCoupons(const Array* book)
{
    auto coupons = make<Array>();
    for (auto& entry : *book) {
        if (as<String>(entry)) coupons->add(couponFrom(textOf(entry)));
    }
    dataManager()->setCouponDataList(coupons);
}

void storeFarmStays(const Dictionary* data, const char* listKey)
{
    if (data->get<String>("farmstayLimit")) dataManager()->setFarmStayLimit(data->integer("farmstayLimit"));
    if (auto* stays = data->array(listKey)) dataManager()->setFarmStayList(stays);
    if (data->get<String>("farmstaySecretLimit"))
        dataManager()->setFarmStaySecretLimit(data->integer("farmstaySecretLimit"));
    if (auto* stays = data->array("farmstaySecretList")) dataManager()->setSecretFarmStayList(stays);
}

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

void storeAttendance(const Dictionary* data)
{
    if (!UpdateConfig::getATTEND_EVENT()) return;
    auto* attendance = AttendEventManager::shareManager();
    attendance->setShowEvent(false, 0);
    auto* events = data->array("eventInfo");
    for (int i = 0; events && i < events->count(); ++i) {
        auto* event = events->at<Dictionary>(i);
        if (!event || !event->get<String>("evt_idx") || event->integer("evt_type") != 1) continue;
        if (event->boolean("evt_today")) return attendance->setShowEvent(true, event->integer("evt_idx"));
    }
}

void storeNewMessages(const Dictionary* data)
{
    if (data->boolean("newMsg") && data->get<String>("newMsgCount"))
        dataManager()->setNewMsgCenter(data->integer("newMsgCount"));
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

bool pay(const std::string& letter, int amount)
{
    for (auto& currency : kCurrencies) {
        if (letter != currency.letter) continue;
        (dataManager()->*currency.add)(amount);
        (userState()->*currency.refresh)();
        return true;
    }
    return false;
}

Ref<MapObj> objectOf(int id)
{
    Ref<MapObj> object = MapObj::mapObjWithID(id);
    return object && object->parseOK() ? object : nullptr;
}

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
    std::string text = dataManager()->getDefineString(code);
    return text.empty() ? unexplained() : text;
}

std::string message(const std::string& text) { return contains(text, "ER0") ? messageOf(text) : text; }

std::string unexplained() { return dataManager()->getDefineString("D011"); }

std::string messageOrUnexplained(const Dictionary* data)
{
    std::string text = data ? message(data->text("message")) : std::string();
    return text.empty() ? unexplained() : text;
}

void goHome()
{
    uiManager()->loadTownScene(false, 0);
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
    if (tag) window->setTag(tag);
    window->setUserObject(as<Object>(listener));
    window->show();
}

}  // namespace reply
