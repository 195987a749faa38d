#pragma once

#include "data/Prelude.h"
#include "engine/core/Call.h"

class ReceiptItem;

// The panels that unfold over a recipe's card. Null when their picture is missing.

Ref<Node> makeRecipeDetails(const ReceiptItem& recipe);  // ingredients, time and rewards
// What learning it for gold asks for. `open` is its button's call, and hears whether all of that is met.
Ref<Node> makeRecipeConditions(ReceiptItem& recipe, Call<bool> open);
