#pragma once

#include <memory>
#include <string>

#include "host/phone/DesktopPlatform.h"
#include "host/phone/PhoneDialogs.h"
#include "host/server/LocalGameServer.h"

// Everything that the game needs around it, in one process: the platform, the game server, and the start,
// pause and end of the app.
class Phone {
public:
    explicit Phone(const std::string& folder);  // `folder`: of the player's data, ending in a separator
    ~Phone();

    // After a damaged save, the game starts once the player has read about it.
    void launch(int width, int height);
    void update();        // once a frame
    void rendererLost();  // the graphics context was lost and made anew; textures upload themselves again

    // These do nothing before the launch.
    void backKey();  // closes a dialog of the phone; when none is open, the game gets the key
    void background();
    void foreground();
    void focus(bool focused);
    void finish();  // in the background: waits until everything is sent and saved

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
