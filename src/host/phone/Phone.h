#pragma once

#include <memory>
#include <string>

#include "host/phone/DesktopPlatform.h"
#include "host/phone/PhoneDialogs.h"
#include "host/server/LocalGameServer.h"

// Everything that the game needs around it, in one process: the platform side, the game server and the app's
// life.
class Phone {
public:
    explicit Phone(const std::string& folder);  // of the player's data, ending in a separator
    ~Phone();

    void launch(int width, int height);  // after a damaged save, the game waits until the player knows
    void update();                       // once a frame
    void rendererLost();                 // and back: pictures upload themselves anew

    // Nothing before the launch.
    void backKey();  // closes what the phone shows over the game; otherwise the game gets it
    void background();
    void foreground();
    void focus(bool focused);

    LocalGameServer server;
    DesktopPlatform platform;
    Ref<PhoneDialogs> dialogs = make<PhoneDialogs>();

private:
    void watchSaving();
    void tellOfDamage();
    void begin();
    void say(const std::string& key, const std::string& value);

    int frames_ = 0, goodLooks_ = 0;
    bool saidUnsaved_ = false;
};
