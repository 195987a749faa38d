#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"

using CS_ACTION = int;    // 0 enters, 1 leaves, 2 talks
using CS_POSITION = int;  // 0 left, 1 right

// A line of a cut-scene.
class CinematicAction final : public Object {
    FIELD(int, QuestId, 0);
    FIELD(CS_ACTION, CsAction, 0);
    FIELD(CS_POSITION, CsPosition, 0);
    FIELD(std::string, NPCName);  // the id of who appears
    FIELD(std::string, Text);

public:
    explicit CinematicAction(int quest) { setQuestId(quest); }
    CinematicAction(int quest, const Dictionary* source);

    static CS_ACTION stringToAction(const std::string& letter);
    static CS_POSITION stringToPosition(const std::string& letter);
    std::string getGlobalNPCName() const;
};
