#pragma once

#include "quest/cutscene/TalkingPortrait.h"

// The large portrait of a character, in cut-scenes, dialogues and quest windows.
class CinematicNPCView : public TalkingPortrait {
public:
    static Ref<CinematicNPCView> node() { return make<CinematicNPCView>(); }
    // Smaller and blinking, with its lower left corner at this place.
    static CinematicNPCView* addToWindow(Node* panel, const std::string& id, Point at);

    // The face lies 59 times the feature factor from the upper left corner of a figure that is 640 high.
    void initWithNPCId(const std::string& id, bool mirrored, float featureFactor, NPC_TYPE type);
    void initWithNPCId(const std::string& id, bool mirrored, NPC_TYPE type = Npc::kGuide)
    {
        initWithNPCId(id, mirrored, 2, type);
    }
    void setGray(bool gray);  // while somebody else speaks

private:
    Weak<Sprite> shade_;
    NPC_TYPE type_ = Npc::kGuide;
    bool gray_ = false;
};
