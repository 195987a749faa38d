#pragma once

// What the back key closes while it is in front. The windows in OpenWindows.h say in their table what the key
// does; this interface is for the panels outside that list.
class BackKeyPanel {
public:
    virtual ~BackKeyPanel() = default;
    virtual void backKey() = 0;
};
