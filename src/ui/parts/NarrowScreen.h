#pragma once

#include "ui/kit/TabBar.h"

// Windows are laid out for 3:2. These keep their parts in reach on a narrower screen.

// For a centred panel that takes the whole width with its side panels.
void shrinkOnNarrowScreen(Node* panel);
// Squeezes a row of tabs until it ends at `right`.
void keepTabsLeftOf(TabBar* tabs, float right);
