#pragma once

#include "data/Prelude.h"
#include "engine/scene/Animation.h"

// A sprite sheet of the game's files: the frame list "NAME.plist" and the picture "NAME.png". The constructor
// adds its frames to the frame cache. The frames of an animation are named "PREFIX_01", "PREFIX_02" and so
// on.
class FrameSheet {
public:
    explicit FrameSheet(const std::string& name);
    static FrameSheet encrypted(const std::string& name);   // reads the frame list from "NAME.thd"
    explicit operator bool() const { return bool(list_); }  // whether both files exist

    const std::string& pictureFile() const { return pictureFile_; }
    int count(std::string_view part = {}) const;  // the number of frames whose name contains `part`
    Ref<Animation> animation(const std::string& prefix, int count, float delay) const;
    Ref<Animation> atFrameRate(const std::string& prefix, int count) const;
    // Uses the frame rate when the list has no delays.
    Ref<Animation> atOwnDelays(const std::string& prefix, int count) const;

private:
    FrameSheet() = default;

    std::string pictureFile_;
    Ref<Dictionary> list_;
};
