// Options and other remembered values. Those that outlive the run are stored in the settings file
// (KDSettings).
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/store/KDSettings.h"

// Gives the game one place to read and change its options, by handing nearly every call straight
// to settings_, which decides how a value is kept. The landmark being mixed and the inventory
// positions are the exceptions: they are members of DataManager and never pass through settings_.
// Most values come as a getter and a setter on the same entry, with no check or conversion in
// between, so a wrong value is passed on as it is. Only the alarm switch has a side effect here,
// and only the first choice of language is read in another way than it is written.
void DataManager::setNowMixLandMarkObj(MapObj* landmark) { mixedLandmark_ = landmark; }
MapObj* DataManager::getNowMixLandMarkObj() const { return mixedLandmark_; }

void DataManager::setInventoryPozObjID(INVENTORY_SUBTAB_TYPE tab, int objID)
{
    // The number of the tab becomes the key, and both key and objID are kept as text.
    // getInventoryPozObjID builds the key in the same way, so the two must change together. A
    // second call for a tab replaces its earlier position.
    inventoryPositions_->set(std::to_string(tab), std::to_string(objID));
}
int DataManager::getInventoryPozObjID(INVENTORY_SUBTAB_TYPE tab) const
{
    return inventoryPositions_->integer(std::to_string(tab));
}

bool DataManager::isInit() const { return settings_->isInit(); }
void DataManager::setInit() { settings_->setInit(); }
int DataManager::getTutorialStep() const { return settings_->getTutorialStep(); }
void DataManager::setTutorialStep(int step) { settings_->setTutorialStep(step); }
int DataManager::getAuthType() const { return settings_->getAuthType(); }
void DataManager::setAuthType(int type) { settings_->setAuthType(type); }
std::string DataManager::getGuestId() const { return settings_->getGuestId(); }
void DataManager::setGuestId(const std::string& id) { settings_->setGuestId(id); }
bool DataManager::isGuestMode() const { return settings_->isGuestMode(); }
void DataManager::setGuestMode(bool guest) { settings_->setGuestMode(guest); }
bool DataManager::isAutoLogin() const { return settings_->getAutoLogin(); }
void DataManager::setAutoLogin(bool automatic) { settings_->setAutoLogin(automatic); }
bool DataManager::isNewAccount() const { return settings_->isNewAccount(); }
void DataManager::setNewAccount(bool fresh) { settings_->setNewAccount(fresh); }
int DataManager::getNoticeDate() const { return settings_->getNoticeDate(); }
void DataManager::setNoticeDate(int seconds) { settings_->setNoticeDate(seconds); }
std::string DataManager::getNotificationAlarmState() const { return settings_->getNotificationAlarmState(); }
void DataManager::setNotificationAlarmState(const std::string& state)
{
    settings_->setNotificationAlarmState(state);
}
// Kept as text, unlike the notice date and the daily dates, which are whole seconds in an int. The
// two kinds can't be compared directly.
std::string DataManager::getGlobalNoticeDate() const { return settings_->getGlobalNoticeDate(); }
void DataManager::setGlobalNoticeDate(const std::string& date) { settings_->setGlobalNoticeDate(date); }
bool DataManager::getGlobalNoticeAlways() const { return settings_->getGlobalNoticeAlways(); }
void DataManager::setGlobalNoticeAlways(bool always) { settings_->setGlobalNoticeAlways(always); }
int DataManager::getDailyDate() const { return settings_->getDailyDate(); }
void DataManager::setDailyDate(int seconds) { settings_->setDailyDate(seconds); }
int DataManager::getTapJoyDailyDate() const { return settings_->getTapJoyDailyDate(); }
void DataManager::setTapJoyDailyDate(int seconds) { settings_->SetTapJoyDailyDate(seconds); }
bool DataManager::getBGMMode() const { return settings_->getBGMMode(); }
void DataManager::setBGMMode(bool on) { settings_->setBGMMode(on); }
bool DataManager::getEffMode() const { return settings_->getEffMode(); }
void DataManager::setEffMode(bool on) { settings_->setEffMode(on); }
// Reads the settings file again instead of using the values of this run.
bool DataManager::getInitLanguage() const { return KDSettings().getInitLanguage(); }
// Goes to settings_, while getInitLanguage asks a fresh KDSettings. A new value is therefore seen
// there only once it has reached the settings file.
void DataManager::setInitLanguage(bool chosen) { settings_->setInitLanguage(chosen); }
// Forms a pair with setAlaramMode in spite of the different spelling: both use the same status in
// the settings.
bool DataManager::getAlarmMode() const { return settings_->getAlaramStatus(); }
void DataManager::setAlaramMode(bool on)
{
    settings_->setAlaramStatus(on);
    // Cleared on each call, even if the switch keeps its value, so the push token counts as not
    // registered after every change of this option.
    pushTokenRegistered_ = false;
}
std::string DataManager::getBuyCashInfo() const { return settings_->getBuyCashInfo(); }
void DataManager::setBuyCashInfo(const std::string& info) { settings_->setBuyCashInfo(info); }
std::string DataManager::getConsumeUnfinished() const { return settings_->getConsumeUnfinished(); }
void DataManager::setConsumeFinished(const std::string& orderID) { settings_->setConsumeFinished(orderID); }
void DataManager::setConsumeReady(const std::string& orderID) { settings_->setConsumeReady(orderID); }
std::string DataManager::getVersion() const { return settings_->getVersion(); }
void DataManager::setVersion(const std::string& version) { settings_->setVersion(version); }
std::string DataManager::getGameDataVersion() const { return settings_->getGameDataVersion(); }
void DataManager::setGameDataVersion(const std::string& version) { settings_->setGameDataVersion(version); }
// The order for all friends and the one for favorites are separate values, like the two tabs that
// sortFriendsBy tells apart. That method sets its choice through uiManager and doesn't call the
// setters here.
SOCIAL_SORT_TYPE DataManager::getSortAllStatus() const { return settings_->getSortAllStatus(); }
void DataManager::setSortAllStatus(SOCIAL_SORT_TYPE sort) { settings_->setSortAllStatus(sort); }
SOCIAL_SORT_TYPE DataManager::getSortFavoriteStatus() const { return settings_->getSortFavoriteStatus(); }
void DataManager::setSortFavoriteStatus(SOCIAL_SORT_TYPE sort) { settings_->setSortFavoriteStatus(sort); }
bool DataManager::getUpdateNPCTown() const { return settings_->isNPCUpdated(); }
