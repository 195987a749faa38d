/*
 * Keeps the steps in the order of the source array and hands them out through an index that
 * resetIndex rewinds.
 */
#include "quest/cutscene/CinematicScene.h"

CinematicScene::CinematicScene(int quest, const Array* source) : CinematicScene(quest)
{
    for (auto& line : *source) {
        // Entries that aren't dictionaries are left out, so count() can be below the array's size.
        if (auto* action = as<Dictionary>(line)) addAction(make<CinematicAction>(quest, action));
    }
}

void CinematicScene::addAction(Ref<CinematicAction> action)
{
    if (action) actions_.push_back(std::move(action));
}

CinematicAction* CinematicScene::getNext()
{
    return next_ < actions_.size() ? actions_[next_++].get() : nullptr;
}
