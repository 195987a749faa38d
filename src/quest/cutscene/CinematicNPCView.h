#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// The portrait of a speaking character.
class CinematicNPCView : public Node {
public:
    static Ref<CinematicNPCView> node() { return make<CinematicNPCView>(); }
    void initWithNPCId(const std::string& /*id*/, bool /*mirrored*/, NPC_TYPE /*npc*/) { NOT_BUILT(); }
    void eyeAnimationStart() { NOT_BUILT(); }
    void mouthAnimationStart() { NOT_BUILT(); }
    void eyeAnimationStop() { NOT_BUILT(); }
    void mouthAnimationStop() { NOT_BUILT(); }
};
