#include <gtest/gtest.h>

// The address sanitizer keeps freed memory unused until 64 MB have been freed, instead of 256. Most tests
// then need no new pages, which makes them faster.
extern "C" const char* __asan_default_options() { return "quarantine_size_mb=64"; }

int main(int count, char** arguments)
{
    testing::InitGoogleTest(&count, arguments);
    return RUN_ALL_TESTS();
}
