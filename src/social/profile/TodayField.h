#pragma once

#include "ui/kit/Kit.h"

// A keyboard may return quotes with a backslash before them.
inline std::string plainQuotes(const std::string& text) { return replaceAll(text, "\\\"", "\""); }

int typedLength(const std::string& text);  // in characters, as the phone counts them

// An empty field with the message of this code as its placeholder.
TextField* addTextField(Node* button, const char* placeholder, Spot at, const LabelStyle& look, int longest,
                        Point anchor = Anchor::kTopLeft);

// The greeting of the day, and beside it how many more characters it may have.
struct TodayField {
    static constexpr int kLongest = 60;

    void show(const std::string& text);

    Ref<TextField> field;
    Ref<Label> count;
};
