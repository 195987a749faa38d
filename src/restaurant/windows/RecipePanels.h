#pragma once

#include "data/Prelude.h"
#include "engine/core/Call.h"

class ReceiptItem;

// The panels that unfold over a recipe's card. Null when their picture is missing.

Ref<Node> makeRecipeDetails(const ReceiptItem& recipe);  // ingredients, time and rewards
// The conditions of learning it for gold. Its button calls `open` with whether all of them are met.
Ref<Node> makeRecipeConditions(ReceiptItem& recipe, Call<bool> open);
