#pragma once

#include <string>

// Plays sound effects and music by the file's name without its extension.
class SoundUtil {
public:
    static void preLoadAll();
    static void preLoad(const std::string& name);
    static void unloadEffect(const std::string& name);
    static void playSound(const std::string& name);   // unless the player switched effects off
    static void playEffect(const std::string& name);  // even if the player switched effects off
    static void playBGM(const std::string& name);     // unless the player switched music off
    static void stopBGM();
};
