/*
 * Builds one step of a quest's scene from a dictionary, translating its letters into numbers. The
 * villager's id is stored as text and turned into a name on request.
 */
#include "quest/CinematicAction.h"

#include "data/DataManager.h"

CinematicAction::CinematicAction(int quest, const Dictionary* told) : CinematicAction(quest)
{
    setCsAction(stringToAction(told->text("act")));
    setCsPosition(stringToPosition(told->text("position")));
    setText(told->text("text"));
    setNPCName(told->text("villager"));
}

CS_ACTION CinematicAction::stringToAction(const std::string& letter)
{
    return letter == "I" ? 0 : letter == "O" ? 1 : 2;
}

CS_POSITION CinematicAction::stringToPosition(const std::string& letter) { return letter == "L" ? 0 : 1; }

std::string CinematicAction::getGlobalNPCName() const
{
    return DataManager::shareInstance()->getLocaleItemName(toInt(getNPCName()));
}
