/*
 * A Layer made by node and taken off its parent by close; its other methods store none of their
 * arguments.
 */
#pragma once

#include "data/Prelude.h"
#include "engine/Layer.h"
#include "ui/NPCViewDelegate.h"

// The guide speaks.
class NPCViewPorted : public Layer {
public:
    // The new view has no parent yet; whoever asked for it holds the Ref and adds it.
    static Ref<NPCViewPorted> node() { return make<NPCViewPorted>(); }
    void showNPC(NPC_TYPE /*npc*/, const std::string& /*text*/, NPC_BTN_TYPE /*button*/,
                 NPCViewDelegate* /*listener*/)
    {
        NOT_BUILT();
    }
    void alarmType(int /*kind*/, NPCViewDelegate* /*listener*/) { NOT_BUILT(); }
    void showDailyView(Ref<Layer> /*hosted*/, NPC_TYPE /*npc*/, bool) { NOT_BUILT(); }
    void showView() { NOT_BUILT(); }
    void eyeAnimationStart() { NOT_BUILT(); }
    void mouthAnimationStart() { NOT_BUILT(); }
    void setBGVisible(bool /*shown*/) { NOT_BUILT(); }
    void setUpdateAlert() { NOT_BUILT(); }
    void npcViewPortedClose() { NOT_BUILT(); }
    // After this the view lives on only as long as another Ref holds it.
    void close() { removeFromParent(); }
};
