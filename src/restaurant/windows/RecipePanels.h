#pragma once

#include "data/Prelude.h"
#include "engine/core/Call.h"

class ReceiptItem;

// The panels that unfold over a recipe's card. They are null when their picture is missing.

Ref<Node> makeRecipeDetails(const ReceiptItem& recipe);  // ingredients, time and rewards
// The conditions for learning the recipe for gold. The panel's button calls `open`, with true when all
// conditions are met.
Ref<Node> makeRecipeConditions(ReceiptItem& recipe, Call<bool> open);
