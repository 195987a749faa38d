#pragma once

#include "ui/kit/TabBar.h"

// Windows are laid out for a 3:2 screen. These functions keep their parts visible on a narrower one.

// For a centred panel that fills the whole width together with its side panels.
void shrinkOnNarrowScreen(Node* panel);
// Narrows a row of tabs so that it ends at x = `right`.
void keepTabsLeftOf(TabBar* tabs, float right);
