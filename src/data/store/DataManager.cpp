/*
 * Carries out start-up, login, town switching and log-out, and keeps the player's amounts, the
 * server clock and the server addresses. A town reply first selects a record through shown_, then
 * applies the house level and skin to it and stores the reply; updateTownData() later builds the
 * towns from what was stored. Setters for the player write to own_, and some of them do nothing
 * during a visit. Amounts travel as texts and are turned into numbers for arithmetic.
 */
#include "data/store/DataManager.h"

#include <climits>

#include "data/codes/CashCodes.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/texts/Players.h"
#include "data/files/AESUtil.h"
#include "data/files/AssetManager.h"
#include "data/files/JsonUtil.h"
#include "data/records/MapObj.h"
#include "data/records/UserData.h"
#include "data/records/social/CouponData.h"
#include "data/records/social/FriendsData.h"
#include "data/records/social/GiftData.h"
#include "data/records/social/MessageData.h"
#include "data/store/FuncLimit.h"
#include "data/store/KDSettings.h"
#include "data/store/ServerConfig.h"
#include "data/text/DefineStrings.h"
#include "data/text/LocaleLanguageManager.h"
#include "data/util/Bounds.h"
#include "data/util/Items.h"
#include "data/util/Util.h"
#include "engine/core/Clock.h"
#include "engine/io/Files.h"
#include "game/bridge/NativeBridge.h"
#include "game/flow/GameManager.h"
#include "villager/rules/VilClothDataManager.h"

DataManager* DataManager::shareInstance() { return single<DataManager>(); }

DataManager::DataManager()
    : settings_(std::make_unique<KDSettings>()),
      limit_(std::make_unique<FuncLimit>()),
      assets_(AssetManager::shareInstance()),
      cipher_(std::make_unique<AESUtil>()),
      messageCodes_(std::make_unique<DefineStrings>(settings_->getLanguage())),
      inventory_(make<Array>()),
      storage_(make<Array>()),
      vault_(make<Array>()),
      inventoryPositions_(make<Dictionary>())
{
    // initGameData() uses this manager without a null test, so it has to be set from the start.
    setVilClothManager(VilClothDataManager::shareInstance());
}

DataManager::~DataManager() { LocaleLanguageManager::releaseManager(); }

// --- Life cycle

void DataManager::installDefaultAssets()
{
    // Files are unpacked again while the first run is unfinished, even if they are already there,
    // since an earlier attempt may have stopped halfway.
    if (isInit() || !assets_->isInstalled())
        assets_->installDefaultAssets();
    else
        completeInstallAssets();
}

void DataManager::completeInstallAssets()
{
    // The texts must be in place before setDataReady() lets the game go on.
    locale_ = LocaleLanguageManager::shared();
    assets_->removeFromParent();
    gameManager()->setDataReady();
}

void DataManager::initGameData()
{
    resetLimit();
    if (locale_) {
        // The old manager is released first, so that shared() builds a new one from the current
        // files. locale_ has to be fetched again, as it would point to the released manager.
        LocaleLanguageManager::releaseManager();
        locale_ = LocaleLanguageManager::shared();
    }
    initAESGameData();
    getVilClothManager()->initVilClothData();
}

void DataManager::enterBackground() { assets_->cancelUnzip(); }

void DataManager::reset()
{
    resetInvenData();
    resetStorageData();
    resetVaultData();
    // The records are emptied but not destroyed, so shown_ still points to a living object.
    if (own_) own_->reset();
    if (visited_) visited_->reset();
    friends_.reset();
    messages_.reset();
    LocaleLanguageManager::releaseManager();
    // initGameData() renews only a locale that exists, so after this completeInstallAssets() has
    // to set it again.
    locale_ = nullptr;
}

void DataManager::resetLimit() { limit_ = std::make_unique<FuncLimit>(); }

// --- Loading and switching towns

namespace {

// Reusing the object keeps its address, so shown_ and pointers that callers hold to the record
// stay valid.
UserData* resetOrCreate(std::unique_ptr<UserData>& record)
{
    if (record)
        record->reset();
    else
        record = std::make_unique<UserData>();
    return record.get();
}

// The neighbour's lists may lie inside "userInfo" or beside it.
std::vector<Ref<String>> neighbourList(const Dictionary* file, const char* key)
{
    // The caller must have checked that "userInfo" exists, because it is used here without a test.
    const Array* inside = file->dictionary("userInfo")->array(key);
    return all<String>(inside ? inside : file->array(key));
}

// "villager|cloth", as the dictionary that the server sends for a friend's villager.
Ref<Dictionary> parseNeighbourVillager(const std::string& entry)
{
    // For example, "3|12" gives villager "3" wearing cloth "12", with all counts "0" and no friend
    // named.
    auto fields = Util::DodelimiterValue(entry);
    if (fields->empty()) return {};
    auto villager = make<Dictionary>();
    villager->set("villager", fields->textAt(0));
    villager->set("clothSeq", fields->textAt(1));
    villager->set("flag", "Y");
    for (const char* key : {"tCnt", "aCnt", "rewardCnt"}) villager->set(key, "0");
    for (const char* key : {"fuid", "fpic", "rewardType"}) villager->set(key, "");
    return villager;
}

}  // namespace

bool DataManager::setUserInfo(const Dictionary* user)
{
    // The player's town is selected before anything is checked, because applyHouseAndMembership()
    // writes the house level to shown_. A reply that fails a later test has still reset the
    // record, and may have stored the tutorial step and the host.
    shown_ = resetOrCreate(own_);
    if (!user) return false;
    if (user->has("tutorial")) setTutorialStep(user->integer("tutorial"));
    // The reply names its host, and the address comes from the table that setKDHost() stored.
    // Without that table, or with a name it lacks, the login fails.
    if (!hosts_ || hosts_->text(user->text("host")).empty()) return false;
    userHost_ = hosts_->text(user->text("host"));
    if (!user->has("uid")) return false;
    own_->setUID(user->text("uid"));
    if (!user->has("lv") || !user->has("homeLv")) return false;
    applyHouseAndMembership(user);
    if (auto* seeds = user->array("donotbuyseed")) setDoNotBuySeed(seeds);
    own_->setTownData(user, true);
    return true;
}

bool DataManager::setRecentTownData(const Dictionary* user)
{
    if (!user) return false;
    // An existing record isn't reset here, unlike in setUserInfo(), so values that the reply
    // doesn't mention survive.
    if (!own_) own_ = std::make_unique<UserData>();
    shown_ = own_.get();
    if (user->has("tutorial")) setTutorialStep(user->integer("tutorial"));
    if (user->has("dailyCnt")) setDailyCount(user->text("dailyCnt"));
    applyHouseAndMembership(user);
    own_->setRecentTownData(user);
    return true;
}

// Applies the keys that can't wait for updateTownData, which parses the rest of the reply.
void DataManager::applyHouseAndMembership(const Dictionary* user)
{
    if (user->has("homeLv")) setHouseLevel(user->text("homeLv"));
    if (user->has("homeTc")) setMyHouseSkinTheme(user->text("homeTc"));
    if (user->boolean("dailyView")) {
        resetFriendList();
        resetFollowerList();
    }
    if (user->has("grade_end")) setUnionExpireTime(wholeNumber(user->text("grade_end")));
    // Evaluated even when the reply has no "grade_end", since a membership known from before may
    // have run out meanwhile.
    unionMember();
}

void DataManager::updateFriendTown(const Dictionary* user)
{
    shown_ = resetOrCreate(visited_);
    visited_->setTownData(user, false);
}

void DataManager::updateZarerTown()
{
    auto file = JsonUtil::parse(Files::shared().read(getResourceFilePath("NPC_Town.json")).value_or(""));
    auto* user = file ? file->dictionary("userInfo") : nullptr;
    // This test comes before shown_ changes, so a missing or unreadable file never leaves a
    // half-filled neighbour on screen.
    if (!user) return loadMyTown();

    shown_ = resetOrCreate(visited_);
    if (!user->has("grade_end")) user->set("grade_end", "0");
    user->set("word", getLocaleString(Text::kGreeting));
    // applyHouseAndMembership() isn't used here: it would overwrite the player's own membership
    // end with the neighbour's "grade_end".
    if (user->has("homeLv")) setHouseLevel(user->text("homeLv"));
    if (user->has("homeTc")) setMyHouseSkinTheme(user->text("homeTc"));

    auto villagers = make<Array>();
    for (auto& entry : neighbourList(file, "villagerInfo"))
        villagers->add(parseNeighbourVillager(entry->get()));
    for (auto& entry : neighbourList(file, "objextend")) {
        auto fields = Util::DodelimiterValue(entry->get());
        addExtendObjectInfo(fields);
    }

    visited_->setTownData(user, false);
    visited_->updateTownData();
    visited_->setVillagerData(villagers);
    visited_->setActionCount(nullptr);
    settings_->setNPCTownVisit(true);
}

void DataManager::loadMyTown()
{
    // Must be worked out before shown_ changes, as isMyTown() compares against it.
    bool comesHome = own_ && !isMyTown();
    shown_ = own_.get();
    if (comesHome) own_->showDefaultTown();  // the town ids were still those of the visited town
}

void DataManager::updateTownData()
{
    if (!shown_) return;
    shown_->updateTownData();
    shown_->updateVillClothData();
    // A visited player's town count must not replace the player's own.
    if (isMyTown()) setMyTownCountForGift(shown_->getMyTownCount());
}

bool DataManager::setNewTownData(const Dictionary* data)
{
    loadMyTown();
    return own_ && own_->setNewTownData(data);
}

void DataManager::initTown() { gameManager()->initTown(false); }

// --- The player

void DataManager::setUserPic(const std::string& url)
{
    // An empty or one-character text isn't taken as an address, so the earlier picture stays.
    if (own_ && url.size() >= 2) own_->setPic(url);
}

void DataManager::setUserLevel(const std::string& level)
{
    if (own_) own_->setLevel(toInt(level));
}

void DataManager::setHouseLevel(const std::string& level)
{
    if (shown_) shown_->setHouseLevel(toInt(level));
}

void DataManager::setUserGold(const std::string& gold)
{
    if (own_) own_->setGold(gold);
}

void DataManager::setUserCash(const std::string& cash)
{
    if (own_) own_->setCash(cash);
}

void DataManager::setUserHeart(const std::string& hearts)
{
    if (isMyTown()) own_->setHeart(hearts);
}

void DataManager::setUserExp(const std::string& exp)
{
    if (isMyTown()) own_->setEXP(exp);
}

void DataManager::setUserMarket(const std::string& count)
{
    if (own_) own_->setMarketCnt(toInt(count));
}

void DataManager::setUserCoupon(const std::string& count)
{
    if (own_) own_->setCouponCnt(toInt(count));
}

void DataManager::setDailyCount(const std::string& count)
{
    if (isMyTown() && !count.empty()) own_->setDailyCnt(toInt(count));
}

namespace {

std::string clampedSum(const std::string& number, int amount, int most)
{
    // The upper limit is raised to at least 0 because std::clamp needs limits in the right order.
    // With "950" and a limit of 1000, adding 100 gives "1000" and adding -1000 gives "0".
    return std::to_string(std::clamp(boundedSum(toInt64(number), amount), 0, std::max(most, 0)));
}

}  // namespace

void DataManager::plusUserGold(int amount)
{
    if (own_) own_->setGold(clampedSum(own_->getGold(), amount, kMostGold));
}

void DataManager::plusUserCash(int amount)
{
    if (own_) own_->setCash(clampedSum(own_->getCash(), amount, INT_MAX));
}

void DataManager::plusUserHeart(int amount)
{
    if (own_) own_->setHeart(clampedSum(own_->getHeart(), amount, getMaxHeartCount()));
}

void DataManager::plusUserExp(int amount)
{
    // Experience is summed in 64 bits and has no upper limit here, unlike gold, cash and hearts.
    if (own_) own_->setEXP(std::to_string(wideSum(toInt64(own_->getEXP()), amount)));
}

void DataManager::setLevelUpBonusCash() { plusUserCash(getCashInfo(CashInfo::kLevelUp)); }

bool DataManager::unionMember()
{
    int64_t end = getUnionExpireTime();
    // The end is in seconds and the server time in milliseconds. With an end of 2000 the
    // membership holds at 1999 s and is over at 2000 s.
    setIsUnionMember(end > 0 && end > getServerTimeByMSec() / 1000);
    return getIsUnionMember();
}

bool DataManager::canHaveMoreFriend() const
{
    // The server's count and the loaded list can differ, so the larger one decides: 149 reported
    // and 150 loaded is full at a limit of 150.
    int known = friends_ ? friends_->getFriendsData()->count() : 0;
    return std::max(getFriendCount(), known) < maxFriends_;
}

// --- Time, versions, hosts, tokens

void DataManager::setServerTime(const std::string& seconds)
{
    // If the device shows 1000 s and the server 990 s, the offset is 10000 ms;
    // getServerTimeByMSec() subtracts it from the device clock again.
    serverTimeOffset_ = Clock::now().seconds * 1000 - inMilliseconds(toInt64(seconds));
}

int64_t DataManager::getServerTimeByMSec() const { return Clock::now().seconds * 1000 - serverTimeOffset_; }

void DataManager::setVilActServerTime(int64_t seconds) { villagerActTime_ = inMilliseconds(seconds); }

void DataManager::setKDVersion(const Dictionary* versions)
{
    // Each key falls back by itself, so a reply with just "min" still gets the app's own version
    // as the newest one.
    auto hasVersion = [&](const char* key) { return versions && versions->has(key); };
    newestVersion_ =
        hasVersion("client") ? versions->text("client") : tovakStringCallbackJNIString("get_appversion_name");
    resourceVersion_ = hasVersion("resource") ? versions->text("resource") : "";
    minVersion_ = hasVersion("min") ? versions->text("min") : "1.0.0";
}

std::string DataManager::getCurrentGameVersion() const
{
    tovakIntCallbackJNIString("get_appversion_code");
    return tovakStringCallbackJNIString("get_appversion_name");
}

void DataManager::setKDHost(const Dictionary* hosts)
{
    // A deep copy, so nested tables such as "notice" don't depend on the reply. Null keeps the
    // hosts already known.
    if (hosts) hosts_ = hosts->deepCopy();
}

std::string DataManager::getHostByHostName(const std::string& name) const
{
    return hosts_ ? hosts_->text(name) : std::string();
}

Dictionary* DataManager::getNoticeHost() const { return hosts_ ? hosts_->dictionary("notice") : nullptr; }

void DataManager::setServerInfo(const std::string& gameServer, const std::string& resourceServer)
{
    ServerConfig::setGameSVR(gameServer);
    ServerConfig::setRscSVR(resourceServer);
}

void DataManager::setKDGlobalNotice(const Array* notices)
{
    if (!notices) return;
    globalNotices_ = make<Array>();
    for (auto& entry : *notices) {
        auto* notice = as<Dictionary>(entry);
        if (!notice) continue;
        auto copy = make<Dictionary>();
        for (auto& [key, value] : *notice) {
            // Nested lists and dictionaries are dropped; a notice keeps its text values alone.
            if (as<String>(value)) copy->set(key, textOf(value));
        }
        globalNotices_->add(copy);
    }
}

void DataManager::setAccessToken(const std::string& token)
{
    if (!token.empty()) accessToken_ = token;
}

std::string DataManager::getPushToken() const { return pushTokenRegistered_ ? std::string() : pushToken_; }

void DataManager::setPushToken(const std::string& token)
{
    pushToken_ = token;
    // A new token has to be sent to the server again. An empty one leaves the flag as it was.
    if (!token.empty()) pushTokenRegistered_ = false;
}

// The addresses contain the player's login token, so they must not be logged.
void DataManager::setHelpUrl(const Dictionary* support)
{
    if (!support) return;
    // Cleared before "url" is checked, so a reply without an address doesn't leave the previous
    // player's parameters behind.
    helpUrl_.clear();
    helpUrl2_.clear();
    if (!support->has("url")) return;
    // Encoded, because a character such as "&" in a nickname would otherwise start a new
    // parameter.
    auto text = [&](const char* key) { return URLEncoding(support->text(key)); };
    auto number = [&](const char* key) { return support->integer(key); };
    // The arguments must follow the order and types of the placeholders; "userNo" is the 64-bit
    // one and needs %lld.
    std::string parameters = formatText(
        "?gameCode=%d&requestType=%d&authToken=%d&userNo=%lld&appID=%s&deviceID=%s&osID=%d&osVersion=%d"
        "&platformCode=%d&reqMessage=%s&nick=%s&smsCode=%d",
        number("gameCode"), number("requestType"), number("authToken"), support->integer64("userNo"),
        text("appID"), text("deviceID"), number("osID"), number("osVersion"), number("platformCode"),
        text("reqMessage"), text("nick"), number("smsCode"));
    helpUrl_ = support->text("url") + parameters;
    if (support->has("url2")) {
        helpUrl2_ = support->text("url2") + parameters +
                    formatText("&boardId=%s&cateId=%d&cateId2=%d", text("boardId"), number("cateId"),
                               number("cateId2"));
    }
}

void DataManager::setTapJoyInfoData(const Dictionary* offer)
{
    offerWall_ = offer ? offer->deepCopy() : Ref<Dictionary>();
}

int DataManager::getTapJoyTimeRemain() const
{
    // Without an offer the end counts as 0, a moment long past.
    int64_t end = offerWall_ ? offerWall_->integer64("expireTime") : 0;
    return boundedDifference(end, getServerTimeByMSec() / 1000);
}

std::string DataManager::getEncryptWithRandomKey(const std::string& text) const
{
    return cipher_->getEncryptWithRandomKey(text);
}

std::string DataManager::getDecryptWithRandomKey(const std::string& text) const
{
    return cipher_->getDecryptWithRandomKey(text);
}
