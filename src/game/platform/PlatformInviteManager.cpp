#include "game/platform/PlatformInviteManager.h"

#include "BuildValues.h"
#include "data/text/Encoding.h"
#include "game/bridge/NativeBridge.h"
#include "ui/kit/Kit.h"

PlatformInviteManager* PlatformInviteManager::getInstance() { return single<PlatformInviteManager>(); }

bool PlatformInviteManager::isInstalledLine() const { return tovakCallbackJNIString("is_installed_line"); }
bool PlatformInviteManager::isInstalledKakao() const { return tovakCallbackJNIString("is_installed_kakao"); }

void PlatformInviteManager::inviteLine(const std::string& text)
{
    tovakCallbackJNISS("open_browser_url", build::kLineSharePage + URLEncoding(text));
}

void PlatformInviteManager::inviteKakao(const std::string& target)
{
    std::string title = localeText("5010"), text = localeText("5011");
    if (!title.empty() && !text.empty()) tovakCallbackJNISSSS("invite_kakao", target, title, text);
}

void PlatformInviteManager::inviteFacebook()
{
    tovakCallbackJNISSSSS("invite_facebook", localeText("9281"), localeText("9288"), localeText("9282"),
                          localeText("9283"));
}
