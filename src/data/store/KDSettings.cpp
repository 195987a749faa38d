#include "data/store/KDSettings.h"

#include <cstdio>

#include "data/codes/SocialCodes.h"
#include "data/files/JsonUtil.h"
#include "engine/core/Clock.h"
#include "engine/io/Files.h"
#include "engine/scene/Director.h"

namespace {

constexpr std::pair<const char*, const char*> kDefaults[] = {
    {"init", "0"},          {"tut_step", "0"},      {"daily_date", "0"}, {"npc_update", "0"},
    {"notice_date", "0"},   {"bgm", "1"},           {"effect", "1"},     {"agreement", "0"},
    {"version", "1.0.0.0"}, {"gift_order_id", "0"}, {"gift_fuid", "0"},  {"guest_id", ""},
    {"guestmode", "0"},     {"auto_login", "0"},    {"language", "0"},   {"gamedataVersion", "1.0.0.0"},
};

std::string loginPath() { return Files::shared().writablePath() + "login"; }

void copyLogin(const Dictionary& from, Dictionary& to)
{
    for (const char* key : {"guest_id", "guestmode", "auto_login", "auth_type", "new_acc"}) {
        if (from.has(key)) to.set(key, from.text(key));
    }
}

std::string savedText(const Dictionary* values, const char* key, const char* missing)
{
    return values->has(key) ? values->text(key) : missing;
}

}  // namespace

KDSettings::KDSettings() : path_(Files::shared().writablePath() + "assets/setting")
{
    values_ = JsonUtil::parse(Files::shared().readLine(path_));
    if (values_) {
        saveLogin();
        return;
    }
    values_ = make<Dictionary>();
    for (auto& [key, value] : kDefaults) values_->set(key, value);
    // An unreadable settings file is renamed, and the login is restored from its second file.
    if (std::rename(path_.c_str(), Files::unusedName(path_ + ".damaged").c_str()) == 0) {
        if (auto login = JsonUtil::parse(Files::shared().readLine(loginPath()))) copyLogin(*login, *values_);
    }
    saveToFile();
}

// The file is readable only by its owner, because a guest's id is enough to log in as that guest.
void KDSettings::saveToFile()
{
    constexpr float kRetry = 2;
    if (Files::shared().write(path_, JsonUtil::makeString(values_), true)) return saveLogin();
    auto& scheduler = Director::shared().scheduler();
    scheduler.unscheduleAll(retry_);
    scheduler.scheduleOnce(retry_, {retry_.get(), [this](float) { saveToFile(); }}, kRetry);
}

void KDSettings::saveLogin()
{
    auto login = make<Dictionary>();
    copyLogin(*values_, *login);
    const std::string text = JsonUtil::makeString(login);
    if (text != Files::shared().readLine(loginPath())) Files::shared().write(loginPath(), text, true);
}

void KDSettings::set(const std::string& key, std::string value)
{
    values_->set(key, std::move(value));
    saveToFile();
}

// --- Progress

bool KDSettings::isInit() const { return values_->text("init") != "1"; }
void KDSettings::setInit() { set("init", "1"); }
int KDSettings::getTutorialStep() const { return values_->integer("tut_step"); }
void KDSettings::setTutorialStep(int step) { setNumber("tut_step", step); }
bool KDSettings::isNPCUpdated() const { return values_->integer("npc_update") == 1; }
void KDSettings::setNPCTownVisit(bool) { set("npc_update", "1"); }

// --- Dates

int KDSettings::date(const std::string& key)
{
    if (!values_->has(key)) return 0;
    if (values_->integer(key) == 0) setNumber(key, static_cast<int>(Clock::now().seconds));
    return values_->integer(key);
}

int KDSettings::getDailyDate() { return date("daily_date"); }
void KDSettings::setDailyDate(int date) { setNumber("daily_date", date); }
int KDSettings::getTapJoyDailyDate() { return date("tapjoy_date"); }
void KDSettings::SetTapJoyDailyDate(int date) { setNumber("tapjoy_date", date); }
int KDSettings::getNoticeDate() const { return values_->integer("notice_date"); }
void KDSettings::setNoticeDate(int date) { setNumber("notice_date", date); }
std::string KDSettings::getGlobalNoticeDate() const { return values_->text("globalnotice_date"); }
void KDSettings::setGlobalNoticeDate(const std::string& date) { set("globalnotice_date", date); }

bool KDSettings::getGlobalNoticeAlways() const
{
    return !values_->has("globalnotice_always") || values_->integer("globalnotice_always") == 1;
}

void KDSettings::setGlobalNoticeAlways(bool always) { setFlag("globalnotice_always", always); }

// --- Options

bool KDSettings::getBGMMode() const { return !values_->has("bgm") || values_->boolean("bgm"); }
void KDSettings::setBGMMode(bool on) { setFlag("bgm", on); }
bool KDSettings::getEffMode() const { return !values_->has("effect") || values_->boolean("effect"); }
void KDSettings::setEffMode(bool on) { setFlag("effect", on); }
int KDSettings::getLanguage() const { return values_->integer("language"); }
void KDSettings::setLanguage(int language) { setNumber("language", language); }
bool KDSettings::getInitLanguage() const { return values_->boolean("languageset"); }
void KDSettings::setInitLanguage(bool chosen) { setFlag("languageset", chosen); }

bool KDSettings::getAlaramStatus()
{
    if (!values_->has("alarm")) setFlag("alarm", true);
    return values_->boolean("alarm");
}

void KDSettings::setAlaramStatus(bool on) { setFlag("alarm", on); }
std::string KDSettings::getNotificationAlarmState() const { return values_->text("alarm_state"); }
void KDSettings::setNotificationAlarmState(const std::string& state) { set("alarm_state", state); }

namespace {
int knownSort(SOCIAL_SORT_TYPE sort)
{
    return sort >= SocialSort::kLevel && sort <= SocialSort::kFarmStay ? sort : SocialSort::kLevel;
}
}  // namespace

SOCIAL_SORT_TYPE KDSettings::sort(const std::string& key)
{
    if (!values_->has(key)) setNumber(key, SocialSort::kLevel);
    return values_->integer(key);
}

SOCIAL_SORT_TYPE KDSettings::getSortAllStatus() { return sort("SortAll"); }
void KDSettings::setSortAllStatus(SOCIAL_SORT_TYPE sort) { setNumber("SortAll", knownSort(sort)); }
SOCIAL_SORT_TYPE KDSettings::getSortFavoriteStatus() { return sort("SortFavorite"); }
void KDSettings::setSortFavoriteStatus(SOCIAL_SORT_TYPE sort) { setNumber("SortFavorite", knownSort(sort)); }

// --- Versions

std::string KDSettings::getVersion() const { return savedText(values_, "version", "1.0.0.0"); }
void KDSettings::setVersion(const std::string& version) { set("version", version); }
std::string KDSettings::getGameDataVersion() const
{
    return savedText(values_, "gamedataVersion", "1.0.0.0");
}
void KDSettings::setGameDataVersion(const std::string& version) { set("gamedataVersion", version); }

// --- Login

std::string KDSettings::getGuestId() const { return values_->text("guest_id"); }
void KDSettings::setGuestId(const std::string& id) { set("guest_id", id); }
bool KDSettings::isGuestMode() const { return values_->integer("guestmode") == 1; }
void KDSettings::setGuestMode(bool guest) { setFlag("guestmode", guest); }
bool KDSettings::getAutoLogin() const { return values_->integer("auto_login") == 1; }
void KDSettings::setAutoLogin(bool on) { setFlag("auto_login", on); }
int KDSettings::getAuthType() const { return values_->integer("auth_type"); }
void KDSettings::setAuthType(int type) { setNumber("auth_type", type); }
bool KDSettings::isNewAccount() const { return !values_->has("new_acc") || values_->integer("new_acc") == 1; }
void KDSettings::setNewAccount(bool isNew) { setFlag("new_acc", isNew); }

// --- Purchases

void KDSettings::setConsumeReady(const std::string& order)
{
    if (!values_->array("consumeResult")) values_->set("consumeResult", make<Array>());
    values_->array("consumeResult")->add(order);
    saveToFile();
}

void KDSettings::setConsumeFinished(const std::string& order)
{
    auto* orders = values_->array("consumeResult");
    if (!orders) return;
    for (int i = orders->count() - 1; i >= 0; --i) {
        if (orders->textAt(i) == order) orders->removeAt(i);
    }
    saveToFile();
}

std::string KDSettings::getConsumeUnfinished()
{
    auto* orders = values_->array("consumeResult");
    if (!orders || orders->empty()) return {};
    std::string first = orders->textAt(0);
    if (first.empty()) orders->removeAt(0);
    return first;
}
