#include <gtest/gtest.h>

// Memory is used again after 64 MB of others were freed, not 256: most tests then stay with the pages that
// they have.
extern "C" const char* __asan_default_options() { return "quarantine_size_mb=64"; }

int main(int count, char** arguments)
{
    testing::InitGoogleTest(&count, arguments);
    return RUN_ALL_TESTS();
}
