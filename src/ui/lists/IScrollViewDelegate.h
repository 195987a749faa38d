#pragma once

// Called when the player has pulled a list past its end and let go. It should load the next page.
class IScrollViewDelegate {
public:
    virtual ~IScrollViewDelegate() = default;
    virtual void RequestUpdate() = 0;
};
