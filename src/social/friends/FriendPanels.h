#pragma once

#include "ui/kit/Popover.h"

// The small panels over the friends window and the invite window.

// Chooses the order of the tab that is shown.
class SocialFriendsSort : public Popover {
public:
    bool init() override;
};

// The milestones of a bonus table with their rewards. The next touch anywhere closes it.
class MilestonePanel : public Popover {
protected:
    struct Rows {
        const char* text;  // key of "so many friends"
        float first;       // down from the top
        float boxX;
        Spot paidMark;  // from a row's left end; its corner counts along the panel's width
        Point paidAnchor;
    };
    MilestonePanel() : Popover(-181) {}
    void addRows(const Ref<Array>& table, int lastPaid, const Rows& rows);
};

class SocialFriendsExtraReward : public MilestonePanel {
public:
    bool init() override;
};

class SocialFriendsInviteReward : public MilestonePanel {
public:
    bool init(Point topMiddle);
};
