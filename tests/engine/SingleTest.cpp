/*
 * Checks that single() makes an object once, that init() can already find it, and that
 * forgetSingles() leaves no object behind, even when a destructor asks for another singleton.
 */
#include "engine/core/Single.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

int inits = 0;

class First : public Object {
public:
    void init()
    {
        ++inits;
        EXPECT_EQ(single<First>(), this);
    }
};

class Second {
public:
    Second() { single<First>(); }
    ~Second() { single<First>(); }
};

}  // namespace

TEST(Single, ASingletonIsMadeOnceAndAgainAfterItWasForgotten)
{
    inits = 0;
    long living = Object::living();
    EXPECT_EQ(single<Second>(), single<Second>());
    EXPECT_EQ(single<First>(), single<First>());
    EXPECT_EQ(inits, 1);
    forgetSingles();
    EXPECT_EQ(Object::living(), living);
    single<First>();
    // Two, not three: Second's destructor still found the old First.
    EXPECT_EQ(inits, 2);
    forgetSingles();
    EXPECT_EQ(Object::living(), living);
}
