#pragma once

#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/core/Journal.h"

namespace engine {

// Effects and music by file name. A missing file or sound device means silence, never an error.
class Audio {
public:
    Audio();
    ~Audio();
    static Audio& shared();

    bool openDevice();  // false without one; everything works on in silence
    void closeDevice();

    // Once; effects may overlap. A repeat within one frame is ignored: it would only be too loud.
    void playEffect(const std::string& file);
    void endFrame() { started_.clear(); }
    void preloadEffect(const std::string& file);
    void unloadEffect(const std::string& file);

    void preloadMusic(const std::string& file);
    void playMusic(const std::string& file, bool loop = true);  // the one that plays already isn't begun anew
    void stopMusic();                                           // its data stays loaded
    void pauseMusic();                                          // until the next playMusic
    bool isMusicPlaying() const { return !music_.empty(); }

    std::vector<std::string> takeRecord();  // what was played since the last call: "effect …", "music …"

private:
    struct Device;
    std::unique_ptr<Device> device_;
    std::string music_;
    std::set<std::string> started_;  // the effects of this frame
    Journal record_;
};

}  // namespace engine
