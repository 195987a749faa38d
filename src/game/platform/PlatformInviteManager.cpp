#include "game/platform/PlatformInviteManager.h"

#include "BuildValues.h"
#include "data/codes/texts/Players.h"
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
    std::string title = localeText(Text::kInviteTitle), text = localeText(Text::kInviteLink);
    if (!title.empty() && !text.empty()) tovakCallbackJNISSSS("invite_kakao", target, title, text);
}

void PlatformInviteManager::inviteFacebook()
{
    tovakCallbackJNISSSSS("invite_facebook", localeText(Text::kPostTitle), localeText(Text::kPostInvitation),
                          localeText(Text::kPostSubtitle), localeText(Text::kPostText));
}
