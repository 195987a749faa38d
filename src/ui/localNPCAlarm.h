/*
 * Each call of node() creates a new guide layer, and close() takes the layer out of its parent, so
 * it no longer belongs to the scene.
 */
#pragma once

#include "data/Prelude.h"
#include "engine/Layer.h"
#include "ui/localNPCAlarmDelegate.h"

// The guide asks.
class localNPCAlarm : public Layer {
public:
    static Ref<localNPCAlarm> node() { return make<localNPCAlarm>(); }
    void showNPC(const std::string& /*text*/, localNPCAlarmDelegate* /*listener*/, int /*buttons*/)
    {
        NOT_BUILT();
    }
    void showView() { NOT_BUILT(); }
    void eyeAnimationStart() { NOT_BUILT(); }
    void mouthAnimationStart() { NOT_BUILT(); }
    void close() { removeFromParent(); }
};
