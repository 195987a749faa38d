/*
 * Checks how Array and Dictionary treat wrong indexes, nulls, shared items and order. Most arrays
 * are built with list and compared as one string from join, so a single expected text shows
 * content and order together.
 */
#include "engine/core/Containers.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

// Each item is followed by a space, so the expected texts end with one too.
std::string join(const Array* array)
{
    std::string all;
    for (auto& item : *array) all += textOf(item.get()) + " ";
    return all;
}

Ref<Array> list(std::initializer_list<const char*> texts)
{
    auto made = make<Array>();
    for (auto* text : texts) made->add(text);
    return made;
}

}  // namespace

TEST(Containers, AnArrayIgnoresWrongIndexesAndNull)
{
    auto array = list({"a", "b", "c", "b"});
    // Adding null adds nothing, so index 4 below is already past the end.
    array->add(Ref<Object>());
    array->removeAt(9);
    array->removeAt(-1);
    array->swap(0, 9);
    EXPECT_EQ(array->at(4), nullptr);
    // Asking for the wrong type gives null as well.
    EXPECT_EQ(array->at<Data>(0), nullptr);
    array->insert(99, text("end"));
    array->insert(-5, text("start"));
    EXPECT_EQ(join(array), "start a b c b end ");
    auto b = text("b"), c = text("c");
    array->removeEqual(b);  // compares the content
    array->remove(c);       // compares the object: not found
    array->swap(0, 4);
    array->replace(1, text("A"));
    array->removeLast();
    // removeEqual took out just the first of the two b; the swap brought `start` to the end, where
    // removeLast dropped it.
    EXPECT_EQ(join(array), "end A c b ");
    // Adding an array to itself must stop at the four items it had.
    array->addAll(array);
    EXPECT_EQ(array->count(), 8);
}

TEST(Containers, CopiesShareTheirItemsAndDeepCopiesDoNot)
{
    auto array = list({"x"});
    auto copy = array->copy();
    copy->add("y");
    copy->at<String>(0)->set("changed");
    EXPECT_EQ(join(array), "changed ");

    auto dictionary = make<Dictionary>();
    dictionary->set("list", array);
    auto shallow = dictionary->copy();
    auto deep = dictionary->deepCopy();
    array->at<String>(0)->set("again");
    EXPECT_EQ(join(shallow->array("list")), "again ");
    EXPECT_EQ(join(deep->array("list")), "changed ");
}

TEST(Containers, ItemsMayBeRemovedWhileASnapshotIsIterated)
{
    auto array = list({"1", "2", "3"});
    std::string walked;
    // The first pass empties the array; the snapshot keeps the items alive for the other two.
    for (auto& item : array->snapshot()) {
        walked += textOf(item);
        array->clear();
    }
    EXPECT_EQ(walked, "123");
}

TEST(Containers, ArraysAreSortedStablyOrBySwappingNeighbours)
{
    auto byFirst = [](Object* a, Object* b) { return textOf(a)[0] < textOf(b)[0]; };
    auto array = list({"b1", "a1", "b2", "a2", "b3"});
    array->sort(byFirst);
    EXPECT_EQ(join(array), "a1 a2 b1 b2 b3 ");
    // Rock, paper, scissors has no consistent order, so only neighbours are compared.
    auto beats = [](Object* a, Object* b) {
        std::string pair = textOf(a) + textOf(b);
        return pair == "rs" || pair == "sp" || pair == "pr";
    };
    auto game = list({"p", "s", "r"});
    // s beats p and moves ahead of it. r doesn't beat p, so it stays where it is and is never
    // compared with s.
    game->insertionSort(beats);
    EXPECT_EQ(join(game), "s p r ");
}

TEST(Containers, ADictionaryKeepsTheInsertionOrderOfItsKeys)
{
    // Small dictionaries are searched linearly, large ones through an index. Both must behave alike.
    for (int size : {5, 40}) {
        auto dictionary = make<Dictionary>();
        for (int i = 0; i < size; ++i) dictionary->set("k" + std::to_string(i), std::to_string(i));
        dictionary->set("k1", "again");
        dictionary->remove("k3");
        dictionary->remove("k3");
        dictionary->set("k0", Ref<Object>());  // a null value removes the key
        dictionary->set("k3", "late");
        // k0 is gone for good, while k3 comes back at the end. Setting k1 again keeps its place.
        EXPECT_EQ(dictionary->count(), size - 1);
        EXPECT_EQ(dictionary->entries()[0].key, "k1");
        EXPECT_EQ(dictionary->entries()[1].key, "k2");
        EXPECT_EQ(dictionary->entries().back().key, "k3");
        for (auto& [key, value] : *dictionary) EXPECT_EQ(dictionary->get(key), value);
        EXPECT_FALSE(dictionary->has("k0"));
        EXPECT_EQ(dictionary->text("k1"), "again");
        EXPECT_EQ(dictionary->integer("k4"), 4);
        EXPECT_EQ(dictionary->integer64("missing"), 0);
    }
}
