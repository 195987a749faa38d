#pragma once

// The fields of the "|" texts in which game and server exchange recipes and dishes that are cooking.
enum RecipeField { RecipeId, RecipeStep, RecipeCount, RecipeFields };
enum CookField { CookUid, CookRecipe, CookAction, CookStart, CookEnd, CookFields };
