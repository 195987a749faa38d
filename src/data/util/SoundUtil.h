#pragma once

#include <string>

// The way the game plays sound: effects and music by name, without an extension.
class SoundUtil {
public:
    static void preLoadAll();
    static void preLoad(const std::string& name);
    static void unloadEffect(const std::string& name);
    static void playSound(const std::string& name);   // unless the player switched effects off
    static void playEffect(const std::string& name);  // whatever the switch says
    static void playBGM(const std::string& name);     // unless the player switched music off
    static void stopBGM();
};
