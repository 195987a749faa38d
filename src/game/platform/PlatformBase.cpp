#include "game/platform/PlatformBase.h"

#include "data/codes/texts/Start.h"
#include "data/records/social/PlatformUInfo.h"
#include "data/store/DataManager.h"
#include "data/store/ServerConfig.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformManager.h"
#include "game/rules/UserStateManager.h"

PlatformBase::PlatformBase(PlatformManager* manager) : manager_(manager) {}
PlatformBase::~PlatformBase() = default;

void PlatformBase::setUser(Ref<PlatformUInfo> user) { user_ = std::move(user); }

void PlatformBase::guestLogin()
{
    if (!dataManager()->getGuestId().empty()) return guestLoginResult(dataManager()->getGuestId());
    userState()->requestGuestID(ServerConfig::getGameSVR());
}

void PlatformBase::guestLoginResult(const std::string& id)
{
    dataManager()->setGuestMode(true);
    dataManager()->setGuestId(id);
    setUser(make<PlatformUInfo>(id, dataManager()->getDefineString(StartText::kGuest)));
    gameManager()->requestChkServer(manager() && manager()->getRestartLogin());
}

void PlatformBase::requestGuestUserInfo()
{
    if (dataManager()->isGuestMode() && !dataManager()->getGuestId().empty())
        guestLoginResult(dataManager()->getGuestId());
    else
        guestLogin();
}

bool PlatformBase::isGuestMode() const { return isAuthenticated() || dataManager()->isGuestMode(); }
void PlatformBase::setGuestMode(bool guest) { dataManager()->setGuestMode(guest); }
void PlatformBase::resetGuestId() { dataManager()->setGuestId(""); }

void PlatformBase::authResult(bool ok, int)
{
    if (!ok) return;
    dataManager()->setAutoLogin(true);
    setUser(nullptr);
}

bool PlatformBase::isAuthenticated() const { return user_ && user_->isGuest(); }
std::string PlatformBase::getPlatformId() const { return user_ ? user_->getUserId() : std::string(); }
void PlatformBase::setUserInfo(const std::string& json) { setUser(make<PlatformUInfo>(json)); }

std::string PlatformBase::getSenderName() const
{
    if (!user_) return {};
    return user_->getNickname().empty() ? dataManager()->getMyUserName() : user_->getNickname();
}
