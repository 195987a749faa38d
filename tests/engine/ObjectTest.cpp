/*
 * Checks how long objects live under Ref, Weak, Call and the containers. A Thing calls its `last`
 * function from its destructor, which lets a test look at references and containers at the very
 * moment an object dies. The fixture compares the number of living objects before and after, so
 * each test must also let go of all it has made.
 */
#include "engine/core/Object.h"

#include <gtest/gtest.h>

#include "engine/core/Call.h"
#include "engine/core/Containers.h"

using namespace engine;

namespace {

class Listener {
public:
    virtual ~Listener() = default;
    virtual void heard() = 0;
};

// Listener is a second base without any relation to Object, so a weak reference to it must find
// the object's end through a different pointer.
class Thing : public Object, public Listener {
public:
    bool init(bool good = true)
    {
        // Set before prepare(), which Special overrides to return it. A call made from a
        // constructor of Thing wouldn't reach that override.
        ready = true;
        return prepare() && good;
    }
    virtual bool prepare() { return true; }
    ~Thing() override
    {
        if (last) last(this);
    }
    void heard() override { ++calls; }

    bool ready = false;
    int calls = 0;
    Ref<Thing> next;
    std::function<void(Thing*)> last;
};

class ObjectTest : public testing::Test {
protected:
    void TearDown() override { EXPECT_EQ(Object::living(), living_); }

private:
    long living_ = Object::living();
};

}  // namespace

TEST_F(ObjectTest, MakeCallsInitOnTheCompleteObject)
{
    class Special : public Thing {
        bool prepare() override { return ready; }
    };
    EXPECT_TRUE(make<Special>());
    // If init() returns false, make gives null.
    EXPECT_FALSE(make<Special>(false));
}

TEST_F(ObjectTest, ARefRetainsTheNewObjectBeforeItReleasesTheOld)
{
    auto chain = make<Thing>();
    chain->next = make<Thing>();
    chain->next->next = make<Thing>();
    chain = chain->next;  // the new object is only held by the old one
    // Releasing before retaining would destroy the object here, as this is its only reference.
    chain = chain;
    chain = chain->next;
    EXPECT_TRUE(chain->ready);
    chain = nullptr;
}

TEST_F(ObjectTest, ARefOrContainerIsEmptyWhenItsObjectsAreDestroyed)
{
    struct Owner : Object {
        Ref<Thing> thing;
        Ref<Array> things = make<Array>();
        Ref<Dictionary> named = make<Dictionary>();
    };
    auto owner = make<Owner>();
    int seen = 0;
    auto thing = [&] {
        auto made = make<Thing>();
        // Adds 1 for each destroyed thing, and 100 for each holder that still shows something at
        // that moment.
        made->last = [&](Thing*) {
            seen += owner->thing ? 100 : 1;
            seen += owner->things && owner->things->count() > 0 ? 100 : 0;
            seen += owner->named && owner->named->count() > 0 ? 100 : 0;
        };
        return made;
    };
    owner->thing = thing();
    owner->thing = nullptr;
    // Clearing comes first, since the second round sets the containers themselves to null.
    for (bool clears : {true, false}) {
        owner->things->add(thing());
        owner->things->add(thing());
        if (clears)
            owner->things->clear();
        else
            owner->things = nullptr;
        owner->named->set("a", thing());
        owner->named->set("b", thing());
        if (clears)
            owner->named->clear();
        else
            owner->named = nullptr;
    }
    // One thing from the Ref and four from the containers in each of two rounds.
    EXPECT_EQ(seen, 9);
}

TEST_F(ObjectTest, AWeakReferenceToAnyBaseBecomesNullWhenTheObjectDies)
{
    auto thing = make<Thing>();
    Weak<Listener> listener(thing.get());
    Weak<Object> object(thing);
    Weak<Listener> copy = listener;
    copy->heard();
    EXPECT_EQ(thing->calls, 1);
    Weak<Thing> fromItsEnd;
    thing->last = [&](Thing* dying) {
        // Weak references are already null when the destructor runs, and one made during it must
        // end up null as well.
        EXPECT_FALSE(listener);
        fromItsEnd = dying;
        Ref<Thing> brief = dying;  // a Ref made in the destructor can't revive the object
    };
    {
        // The held reference alone keeps the object alive until the end of this block.
        auto held = listener.hold();
        thing = nullptr;
        EXPECT_TRUE(object);
        held->heard();
    }
    EXPECT_FALSE(object);
    EXPECT_FALSE(copy);
    EXPECT_FALSE(fromItsEnd);
    EXPECT_FALSE(listener.hold());
}

TEST_F(ObjectTest, ACallKeepsItsTargetAliveOnlyUntilItReturns)
{
    struct Button : Object {
        void press() { then(); }
        void other() {}
        std::function<void()> then;
    };
    auto button = make<Button>();
    Call<> press(button.get(), &Button::press);
    EXPECT_TRUE(press.same(Call<>(button.get(), &Button::press)));
    EXPECT_FALSE(press.same(Call<>(button.get(), &Button::other)));
    EXPECT_FALSE(press.same(Call<>(make<Button>().get(), &Button::press)));
    int pressed = 0;
    button->then = [&] {
        // A plain pointer, so from here only the running Call holds the button.
        Button* self = button;
        button = nullptr;
        press = nullptr;  // resets the Call that is running
        ++pressed;
        EXPECT_TRUE(self->then);
    };
    auto kept = press;
    press();
    // The copy didn't keep its target alive, so calling it does nothing and `pressed` stays 1.
    kept();
    EXPECT_EQ(pressed, 1);
    EXPECT_FALSE(kept);
}
