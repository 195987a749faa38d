#pragma once

#include "data/Prelude.h"
#include "engine/scene/Animation.h"

// A sheet of frames among the game's files: "NAME.plist" beside "NAME.png". Making one puts its frames into
// the frame cache. The frames of an animation are called "PREFIX_01" onwards.
class FrameSheet {
public:
    explicit FrameSheet(const std::string& name);
    static FrameSheet encrypted(const std::string& name);   // "NAME.thd" in place of the list
    explicit operator bool() const { return bool(list_); }  // both files are there

    const std::string& pictureFile() const { return pictureFile_; }
    int count(std::string_view part = {}) const;  // of the frames whose name contains this
    Ref<Animation> animation(const std::string& prefix, int count, float delay) const;
    Ref<Animation> atFrameRate(const std::string& prefix, int count) const;
    Ref<Animation> atOwnDelays(const std::string& prefix, int count) const;  // without any: at the frame rate

private:
    FrameSheet() = default;

    std::string pictureFile_;
    Ref<Dictionary> list_;
};
