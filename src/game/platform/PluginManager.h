/*
 * Declares senders that need no set-up call and hold no fields, so their order doesn't matter.
 */
#pragma once

#include "data/Prelude.h"

// Reports to the analytics services.
class PluginManager : public Object {
public:
    void adXBuyLog(const std::string& price);
    void sendAdXAchievement(bool reached, const std::string& userId, const std::string& name);
    void partytrackSendEvent(int event);
    void afSendEventLV(int level);
};
