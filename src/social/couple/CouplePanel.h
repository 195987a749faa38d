#pragma once

#include "ui/kit/Kit.h"

// Makes a window as large as the screen and gives it the panel of all couple windows, with the title and the
// close button.
Node* addCouplePanel(Node* window, const std::string& picture, std::function<void()> close);

// The wide panel with its heading, on a dimmed screen.
Node* addCoupleStatsPanel(Node* window, const std::string& heading, float fontSize,
                          std::function<void()> close);
