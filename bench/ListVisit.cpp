/*
 * Opens a window again and again, first to count the objects that stay behind and then to time its
 * frames. The untimed visits come first, so pictures and fonts loaded on demand don't count as
 * left behind or slow the timed part. The caller must have filled the list's data.
 */
#include "ListVisit.h"

#include "Work.h"

void visitList(benchmark::State& state, testkit::Town& town, int cells, void (*open)())
{
    auto glance = [&] {
        open();
        town->frames(10);
        town->back();
        town->frames(2);
    };
    glance();  // the font and the pictures are there when a player opens it
    long living = Object::living();
    for (int i = 0; i < 50; ++i) glance();
    state.counters["left"] = double(Object::living() - living);

    double opening = 0, longest = 0;
    for (auto _ : state) {
        double start = workedMs();
        open();
        town->frames(1);
        opening = std::max(opening, workedMs() - start);
        town->step(0.5f);
        town->down(0, 1200, 520);
        for (int frame = 0; frame < cells; ++frame) {
            start = workedMs();
            // One point to the left for each frame. With 1,000 cells the finger ends at 201, just
            // before it is lifted at 200.
            town->move(0, float(1200 - frame), 520);
            town->frames(1);
            longest = std::max(longest, workedMs() - start);
        }
        town->up(0, 200, 520);
        town->back();
        town->frames(2);
    }
    state.counters["opening"] = opening;
    state.counters["longest"] = longest;
}
