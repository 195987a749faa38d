#pragma once

#include "quest/cutscene/CinematicAction.h"

// The steps of the cut-scene that introduces a quest, read one by one.
class CinematicScene final : public Object {
    FIELD(int, QuestId, 0);

public:
    explicit CinematicScene(int quest) { setQuestId(quest); }
    CinematicScene(int quest, const Array* source);

    void addAction(Ref<CinematicAction> action);
    CinematicAction* getNext();  // null after the last step
    void resetIndex() { next_ = 0; }
    int count() const { return static_cast<int>(actions_.size()); }

private:
    std::vector<Ref<CinematicAction>> actions_;
    size_t next_ = 0;
};
