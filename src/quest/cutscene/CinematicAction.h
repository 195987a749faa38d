#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"

using CS_ACTION = int;
enum : CS_ACTION { csEnter = 0, csLeave = 1, csTalk = 2 };
using CS_POSITION = int;
enum : CS_POSITION { csLeft = 0, csRight = 1 };

// One step of a cut-scene: a spoken line, or a character that appears or leaves.
class CinematicAction final : public Object {
    FIELD(int, QuestId, 0);
    FIELD(CS_ACTION, CsAction, 0);
    FIELD(CS_POSITION, CsPosition, 0);
    FIELD(std::string, NPCName);  // the character's id
    FIELD(std::string, Text);

public:
    explicit CinematicAction(int quest) { setQuestId(quest); }
    CinematicAction(int quest, const Dictionary* source);

    static CS_ACTION stringToAction(const std::string& letter);
    static CS_POSITION stringToPosition(const std::string& letter);
    std::string getGlobalNPCName() const;
};
