#pragma once

// Called when the player pulled a list past its end and let go: more of it is wanted.
class IScrollViewDelegate {
public:
    virtual ~IScrollViewDelegate() = default;
    virtual void RequestUpdate() = 0;
};
