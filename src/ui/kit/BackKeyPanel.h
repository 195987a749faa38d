#pragma once

// A panel that the back key reaches while it is in front. The windows in OpenWindows.h say in their table
// what the key does; this interface is for everything else that covers what lies below.
class BackKeyPanel {
public:
    virtual ~BackKeyPanel() = default;
    virtual void backKey() = 0;
};
