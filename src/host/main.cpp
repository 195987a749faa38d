#include <cstdio>

#include "host/desktop/Desktop.h"

int main(int count, char** words)
{
    auto options = DesktopOptions::read(count, words);
    if (!options) {
        std::fputs("These options make no sense together; ./play --help lists them.\n", stderr);
        return 2;
    }
    options->app = TILLHAVEN_APP_FOLDER;
    return Desktop(*options).run();
}
