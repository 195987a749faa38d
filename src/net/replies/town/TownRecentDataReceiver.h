#pragma once

#include "net/replies/BaseReceiver.h"

// The server's present data of the player's town, or only the server's time.
class TownRecentDataReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setTimeMode(bool onlyTime) { onlyTime_ = onlyTime; }
    void setResult(const Dictionary* reply) override;
    bool bringsTown() const override { return !onlyTime_; }
    bool belongsToLogin() const override { return true; }
    bool expectsOwnData() const override { return true; }

private:
    bool applyTime();
    void applyPlayer();
    void replaceQuests();

    bool onlyTime_ = false;
};
