#pragma once

#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/core/Journal.h"

namespace engine {

// Plays sound effects and music by file name. If the file or the sound device is missing, nothing is heard;
// it is no error.
class Audio {
public:
    Audio();
    ~Audio();
    static Audio& shared();

    // Returns false without a sound device; all other functions can still be called. Music that was playing
    // when the device was closed begins again.
    bool openDevice();
    void closeDevice();

    // Plays a file once; different effects may overlap. The same effect a second time in one frame is
    // ignored: it would only be louder.
    void playEffect(const std::string& file);
    void endFrame() { started_.clear(); }
    void preloadEffect(const std::string& file);
    void unloadEffect(const std::string& file);

    void preloadMusic(const std::string& file);
    // Music that is already playing doesn't start again.
    void playMusic(const std::string& file, bool loop = true);
    void stopMusic();   // keeps the music's data loaded
    void pauseMusic();  // pauses until the next playMusic
    bool isMusicPlaying() const { return !music_.empty(); }

    // The sounds since the last call, as "effect FILE" or "music FILE".
    std::vector<std::string> takeRecord();

private:
    void startMusic();

    struct Device;
    std::unique_ptr<Device> device_;
    std::string music_;
    bool loops_ = true;
    std::set<std::string> started_;  // the effects that began in this frame
    Journal record_;
};

}  // namespace engine
