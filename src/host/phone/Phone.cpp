#include "host/phone/Phone.h"

#include "game/flow/TillhavenApplication.h"
#include "host/server/LocalContacts.h"

Phone::Phone(const std::string& folder) : server(folder), platform(server, folder)
{
    for (auto& contact : localContacts())
        platform.script.friends.push_back({contact.id, contact.name, contact.picture, contact.plays});
}

Phone::~Phone() { TillhavenApplication::end(); }

void Phone::launch(int width, int height)
{
    platform.start();
    TillhavenApplication::rendererInit(width, height);
    focus(true);
}

void Phone::rendererLost()
{
    if (Application::shared()) TillhavenApplication::rendererInit(0, 0);
}

void Phone::background()
{
    if (auto* app = Application::shared()) app->applicationDidEnterBackground();
    server.account().save();
}

void Phone::foreground()
{
    platform.forgetAlarms();
    if (auto* app = Application::shared()) app->applicationWillEnterForeground();
}

void Phone::focus(bool focused)
{
    if (auto* app = Application::shared()) app->applicationFocusChanged(focused);
}
