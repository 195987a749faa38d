#pragma once

#include <benchmark/benchmark.h>

#include "kit/Town.h"

// Opens a window and drags its list until every cell is made. `opening` and `longest` are the first frame and
// the slowest later one, in ms: under 16. `left` counts the objects that 50 visits leave behind: 0.
void visitList(benchmark::State& state, testkit::Town& town, int cells, void (*open)());
