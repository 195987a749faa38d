#pragma once

#include "ui/kit/Kit.h"

// Makes the window as large as the screen and adds the panel that all couple windows share, with the title
// and the close button.
Node* addCouplePanel(Node* window, const std::string& picture, std::function<void()> close);

// Adds the wide panel with its heading, and darkens the screen behind it.
Node* addCoupleStatsPanel(Node* window, const std::string& heading, float fontSize,
                          std::function<void()> close);
