/*
 * Passes the events of a phone's life on to the application, with a local server and a platform
 * that works on it.
 */
#include "host/Phone.h"

#include "game/TillhavenApplication.h"

Phone::Phone(const std::string& folder) : server(folder), platform(server, folder) {}

Phone::~Phone() { TillhavenApplication::end(); }

void Phone::launch(int width, int height)
{
    platform.start();
    TillhavenApplication::rendererInit(width, height);
    Application::shared()->applicationFocusChanged(true);
}

void Phone::rendererLost() { TillhavenApplication::rendererInit(0, 0); }

void Phone::background()
{
    Application::shared()->applicationDidEnterBackground();
    // Saved after the application's own handler, so that changes it makes to the account are
    // included.
    server.account().save();
}

void Phone::foreground()
{
    platform.forgetAlarms();
    Application::shared()->applicationWillEnterForeground();
}
