#pragma once

#include "data/Prelude.h"

// Finds out the day's present.
class DailyBonusManager : public Object {
public:
    void dailyEventReceiver(const std::string& /*days*/) { NOT_BUILT(); }
    void checkDailyEvent() { NOT_BUILT(); }
};
