#pragma once

#include "hud/bars/CurrencyPanels.h"
#include "hud/bars/LevelDigits.h"

class Avatar;

// Shows the town's owner: picture, name, level and today's visitors. In the partner's town it also shows the
// couple.
class FriendLvPanel : public TopPanel {
public:
    FriendLvPanel();
    void setNickName(const std::string& name);
    void setLevelDigit(int level) { digits_.show(plate_, level, {388, 376, 404}); }
    void setTodayCount(int visits) { showCount(visits); }
    void setUnionMember(int64_t expiry);  // seconds of server time
    void setAvatarUrl(const std::string& url);
    void refreshCoupletownInfo();

private:
    void OnSelected();

    LevelDigits digits_;
    OutlinedLabel* name_ = nullptr;
    Avatar* avatar_ = nullptr;
    Node* unionMark_ = nullptr;
    Weak<Node> couple_;
};
