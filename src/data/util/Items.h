#pragma once

#include <vector>

#include "data/Prelude.h"

// The items of type T in a list; no items when the list is null.
template <class T>
std::vector<Ref<T>> all(const Array* list)
{
    std::vector<Ref<T>> found;
    for (int i = 0; list && i < list->count(); ++i) {
        if (auto* item = list->at<T>(i)) found.push_back(item);
    }
    return found;
}

template <class T>
std::vector<Ref<T>> all(const Ref<Array>& list)
{
    const Array* items = list;
    return all<T>(items);
}
