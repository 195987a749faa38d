#pragma once

#include <string>

#include "data/Prelude.h"

// The player's options and other values that outlive the run, in the file "assets/setting". Every change is
// written at once.
class KDSettings {
public:
    KDSettings();
    void saveToFile();

    // --- Progress
    bool isInit() const;  // true until the first run has been completed
    void setInit();
    int getTutorialStep() const;
    void setTutorialStep(int step);
    bool isNPCUpdated() const;
    void setNPCTownVisit(bool visited);  // always stores true; the argument is ignored

    // --- Dates, in seconds. Reading a date that is stored as 0 sets it to the present time.
    int getDailyDate();
    void setDailyDate(int date);
    int getTapJoyDailyDate();
    void SetTapJoyDailyDate(int date);
    int getNoticeDate() const;
    void setNoticeDate(int date);
    std::string getGlobalNoticeDate() const;
    void setGlobalNoticeDate(const std::string& date);
    bool getGlobalNoticeAlways() const;
    void setGlobalNoticeAlways(bool always);

    // --- Options
    bool getBGMMode() const;
    void setBGMMode(bool on);
    bool getEffMode() const;
    void setEffMode(bool on);
    int getLanguage() const;
    void setLanguage(int language);
    bool getInitLanguage() const;  // the player has chosen a language
    void setInitLanguage(bool chosen);
    bool getAlaramStatus();
    void setAlaramStatus(bool on);
    std::string getNotificationAlarmState() const;
    void setNotificationAlarmState(const std::string& state);
    SOCIAL_SORT_TYPE getSortAllStatus();
    void setSortAllStatus(SOCIAL_SORT_TYPE sort);
    SOCIAL_SORT_TYPE getSortFavoriteStatus();
    void setSortFavoriteStatus(SOCIAL_SORT_TYPE sort);

    // --- Versions, as "1.0.0.0"
    std::string getVersion() const;
    void setVersion(const std::string& version);
    std::string getGameDataVersion() const;
    void setGameDataVersion(const std::string& version);

    // --- Login
    std::string getGuestId() const;
    void setGuestId(const std::string& id);
    bool isGuestMode() const;
    void setGuestMode(bool guest);
    bool getAutoLogin() const;
    void setAutoLogin(bool on);
    int getAuthType() const;
    void setAuthType(int type);
    bool isNewAccount() const;
    void setNewAccount(bool isNew);

    // --- Paid purchases that the store hasn't closed yet
    void setConsumeReady(const std::string& order);
    void setConsumeFinished(const std::string& order);
    std::string getConsumeUnfinished();  // the first open purchase; "" when there is none

    void setBuyCashInfo(const std::string&) {}
    std::string getBuyCashInfo() const { return {}; }

private:
    void set(const std::string& key, std::string value);
    void setFlag(const std::string& key, bool value) { set(key, value ? "1" : "0"); }
    void setNumber(const std::string& key, int value) { set(key, std::to_string(value)); }
    void saveLogin();  // writes a second file with the login, in case this one is damaged
    int date(const std::string& key);
    SOCIAL_SORT_TYPE sort(const std::string& key);

    std::string path_;
    Ref<Dictionary> values_;
    Ref<Object> retry_ = make<Object>();  // owns the timer that repeats a failed save
};
