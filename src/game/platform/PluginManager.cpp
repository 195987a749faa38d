/*
 * Turns each analytics event into one named command on the native bridge. Numbers and flags are
 * converted to text first, and the methods neither keep state nor return a result.
 */
#include "game/platform/PluginManager.h"

#include "game/bridge/NativeBridge.h"

void PluginManager::adXBuyLog(const std::string& price) { tovakCallbackJNISS("plugin_adx_buy_log", price); }

void PluginManager::sendAdXAchievement(bool reached, const std::string& userId, const std::string& name)
{
    tovakCallbackJNISSSS("plugin_adx_achieve", reached ? "YES" : "NO", userId, name);
}

void PluginManager::partytrackSendEvent(int event)
{
    tovakCallbackJNISS("partytrack_send_event", std::to_string(event));
}

void PluginManager::afSendEventLV(int level)
{
    tovakCallbackJNISS("af_send_event_lv", std::to_string(level));
}
