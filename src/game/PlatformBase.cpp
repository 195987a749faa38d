/*
 * Holds the user of the current login and carries out the guest login. A stored guest id is used
 * at once; otherwise the server is asked for one, and guestLoginResult takes the id and sends the
 * game on to its server check. Guest state lives in two places, the store's flag and id and the
 * user object.
 */
#include "game/PlatformBase.h"

#include "data/DataManager.h"
#include "data/ServerConfig.h"
#include "game/GameManager.h"
#include "game/PlatformManager.h"
#include "game/PlatformUInfo.h"
#include "game/UserStateManager.h"
#include "net/GameRequest.h"

namespace {
DataManager* store() { return DataManager::shareInstance(); }
}  // namespace

PlatformBase::PlatformBase(PlatformManager* manager) : manager_(manager) {}
PlatformBase::~PlatformBase() = default;

void PlatformBase::setUser(Ref<PlatformUInfo> user) { user_ = std::move(user); }

void PlatformBase::guestLogin()
{
    // The same guest comes back as long as the id is stored; after resetGuestId the next login
    // asks for a new one.
    if (!store()->getGuestId().empty()) return guestLoginResult(store()->getGuestId());
    GameManager::sharedManager()->getUserStateManager()->getGameRequest()->requestGuestID(
        ServerConfig::getGameSVR());
}

void PlatformBase::guestLoginResult(const std::string& id)
{
    store()->setGuestMode(true);
    store()->setGuestId(id);
    setUser(make<PlatformUInfo>(id, store()->getDefineString("D035")));
    // User and id must be set by now, because the login that follows reads the platform id.
    // Without a manager this counts as a full login, not a restart.
    GameManager::sharedManager()->requestChkServer(manager() && manager()->getRestartLogin());
}

void PlatformBase::requestGuestUserInfo()
{
    if (store()->isGuestMode() && !store()->getGuestId().empty())
        guestLoginResult(store()->getGuestId());
    else
        guestLogin();
}

bool PlatformBase::isGuestMode() const { return isAuthenticated() || store()->isGuestMode(); }
void PlatformBase::setGuestMode(bool guest) { store()->setGuestMode(guest); }
void PlatformBase::resetGuestId() { store()->setGuestId(""); }

void PlatformBase::authResult(bool ok, int)
{
    if (!ok) return;
    store()->setAutoLogin(true);
    // The former user goes, so getPlatformId is empty until setUserInfo brings the new one. A
    // failed login leaves the old user in place.
    setUser(nullptr);
}

bool PlatformBase::isAuthenticated() const { return user_ && user_->isGuest(); }
std::string PlatformBase::getPlatformId() const { return user_ ? user_->getUserId() : std::string(); }
void PlatformBase::setUserInfo(const std::string& json) { setUser(make<PlatformUInfo>(json)); }
