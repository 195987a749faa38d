#pragma once

#include "ui/kit/Kit.h"

// Some phones return typed quotes with a backslash before them. This removes the backslashes.
inline std::string plainQuotes(const std::string& text) { return replaceAll(text, "\\\"", "\""); }

int typedLength(const std::string& text);  // number of characters, as the phone counts them

// Adds an empty text field. `placeholder` is the code of the message that it shows.
TextField* addTextField(Node* button, const char* placeholder, Spot at, const LabelStyle& look, int longest,
                        Point anchor = Anchor::kTopLeft);

// The greeting of the day, with the number of characters that can still be typed.
struct TodayField {
    static constexpr int kLongest = 60;

    void show(const std::string& text);
    void showRest();  // after the player has typed

    Ref<TextField> field;
    Ref<Label> count;
};
