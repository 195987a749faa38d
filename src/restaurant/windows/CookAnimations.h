#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// Covers a recipe's card for 1.88 s with a pot that rattles and steams; then it calls `done`.
Ref<Node> makeShakingPots(Call<> done);

// A padlock rises, rattles and springs open. It takes every touch, and at its end the recipes are listed
// anew.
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
