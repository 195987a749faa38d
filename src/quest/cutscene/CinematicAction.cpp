/*
 * Fills one cut-scene step from a dictionary, turning its letters into the enum values that
 * CinematicView acts on.
 */
#include "quest/cutscene/CinematicAction.h"

#include "data/store/DataManager.h"

CinematicAction::CinematicAction(int quest, const Dictionary* source) : CinematicAction(quest)
{
    setCsAction(stringToAction(source->text("act")));
    setCsPosition(stringToPosition(source->text("position")));
    setText(source->text("text"));
    setNPCName(source->text("villager"));
}

CS_ACTION CinematicAction::stringToAction(const std::string& letter)
{
    return letter == "I" ? csEnter : letter == "O" ? csLeave : csTalk;
}

CS_POSITION CinematicAction::stringToPosition(const std::string& letter)
{
    // Yields 0 or 1 for any input, as CinematicView uses the result as an array index.
    return letter == "L" ? csLeft : csRight;
}

std::string CinematicAction::getGlobalNPCName() const
{
    return dataManager()->getLocaleItemName(toInt(getNPCName()));
}
