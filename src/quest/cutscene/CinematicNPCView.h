#pragma once

#include "quest/cutscene/TalkingPortrait.h"

// The large portrait of a character, in cut-scenes, dialogues and quest windows.
class CinematicNPCView : public TalkingPortrait {
public:
    static Ref<CinematicNPCView> node() { return make<CinematicNPCView>(); }
    // Adds a smaller portrait that blinks. `at` is its lower left corner.
    static CinematicNPCView* addToWindow(Node* panel, const std::string& id, Point at);

    // The body picture is 640 high. The face lies 59 times `featureFactor` from its upper left corner.
    void initWithNPCId(const std::string& id, bool mirrored, float featureFactor, NPC_TYPE type);
    void initWithNPCId(const std::string& id, bool mirrored, NPC_TYPE type = Npc::kGuide)
    {
        initWithNPCId(id, mirrored, 2, type);
    }
    void setGray(bool gray);  // greys the character out while another one speaks

private:
    Weak<Sprite> shade_;
    NPC_TYPE type_ = Npc::kGuide;
    bool gray_ = false;
};
