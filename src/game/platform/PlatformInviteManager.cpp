#include "game/platform/PlatformInviteManager.h"

#include "BuildValues.h"
#include "data/store/DataManager.h"
#include "data/text/Encoding.h"
#include "game/bridge/NativeBridge.h"

namespace {

std::string locale(const char* key) { return dataManager()->getLocaleString(key); }

}  // namespace

PlatformInviteManager* PlatformInviteManager::getInstance() { return single<PlatformInviteManager>(); }

bool PlatformInviteManager::isInstalledLine() const { return tovakCallbackJNIString("is_installed_line"); }
bool PlatformInviteManager::isInstalledKakao() const { return tovakCallbackJNIString("is_installed_kakao"); }

void PlatformInviteManager::inviteLine(const std::string& text)
{
    tovakCallbackJNISS("open_browser_url", build::kLineSharePage + URLEncoding(text));
}

void PlatformInviteManager::inviteKakao(const std::string& target)
{
    std::string title = locale("5010"), text = locale("5011");
    if (!title.empty() && !text.empty()) tovakCallbackJNISSSS("invite_kakao", target, title, text);
}

void PlatformInviteManager::inviteFacebook()
{
    tovakCallbackJNISSSSS("invite_facebook", locale("9281"), locale("9288"), locale("9282"), locale("9283"));
}
