#pragma once

namespace engine {

// Base of a node whose children are windows that lie over each other, like those of a scene. Of the touch
// handlers with equal priority, those of the window in front are asked first, whatever was registered last: a
// window may still get its lists and buttons while another one covers it.
class WindowStack {
public:
    virtual ~WindowStack() = default;
};

}  // namespace engine
