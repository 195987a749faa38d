/*
 * Sets up the heap before anything large is allocated, then reads the options. Invalid ones end
 * the program with status 2, --help with 0.
 */
#include <cstdio>

#include "host/desktop/Desktop.h"
#include "host/desktop/Heap.h"

int main(int count, char** words)
{
    keepFreedMemory();
    auto options = DesktopOptions::parse({words + 1, words + count});
    if (!options.error.empty()) {
        std::fprintf(stderr, "%s\n\n%s", options.error.c_str(), DesktopOptions::kUsage);
        return 2;
    }
    if (options.help) {
        std::fputs(DesktopOptions::kUsage, stdout);
        return 0;
    }
    return Desktop(options).run();
}
