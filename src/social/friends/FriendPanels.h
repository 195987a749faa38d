#pragma once

#include "ui/kit/Popover.h"

// The small panels that open over the friends window and the invite window.

// Chooses the sort order of the current tab.
class SocialFriendsSort : public Popover {
public:
    bool init() override;
};

// Lists the milestones of a bonus table with their rewards. The next touch anywhere closes the panel.
class MilestonePanel : public Popover {
protected:
    struct Rows {
        const char* text;  // key of the text that names the required number of friends
        float first;       // distance of the first row from the panel's top
        float boxX;
        // Position of the "paid" mark, from the row's left end; its corner refers to the panel's width
        Spot paidMark;
        Point paidAnchor;
    };
    MilestonePanel() : Popover(-181) {}
    void addRows(const Ref<Array>& table, int lastPaid, const Rows& rows);
};

// The gifts for having many friends.
class SocialFriendsExtraReward : public MilestonePanel {
public:
    bool init() override;
};

// The gifts for inviting players.
class SocialFriendsInviteReward : public MilestonePanel {
public:
    bool init(Point topMiddle);
};
