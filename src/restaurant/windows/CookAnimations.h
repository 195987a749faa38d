#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// Covers a recipe's card for 1.88 seconds with a pot that rattles and steams, then calls `done`.
Ref<Node> makeShakingPots(Call<> done);

// The animation of a recipe that was learnt: a padlock rises, rattles and springs open. It takes every touch,
// and updates the list of recipes when it ends.
class OpenningRecipeAni : public Node {
public:
    bool init() override;

private:
    void MoveEnd();
    void ShowConcentrateSprite(bool shown);
    void MoveOut();
    void DoClose();

    Weak<Node> padlock_, shackle_, rays_, light_;
};
