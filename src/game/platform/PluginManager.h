#pragma once

#include "data/Prelude.h"

// Reports to the analytics services.
class PluginManager : public Object {
public:
    void adXBuyLog(const std::string& price);
    void sendAdXAchievement(bool reached, const std::string& userId, const std::string& name);
    void partytrackSendEvent(int event);
    void afSendEventLV(int level);

    // Without effect: this service is no longer connected.
    void setUserId(const std::string&) {}
    void firstTimeExperience(const std::string& /*name*/) {}
    void firstTimeExperience(const std::string& /*name*/, const std::string& /*more*/) {}
    void retention(const std::string& /*name*/) {}
    void retention(const std::string& /*name*/, const std::string& /*more*/) {}
    void buyLog(const std::string& /*name*/) {}
    void buyLog(const std::string& /*name*/, const std::string& /*more*/) {}
    void setCustomCohort(const std::string& /*cohort*/, const std::string& /*value*/) {}
    void showViralCPINotice() {}
};
