#pragma once

#include <concepts>
#include <type_traits>
#include <utility>

// Calls a member function of an object that may be null: `callIf(hud(), &TownMenuLayer::setGoldInfo, gold)`.
// For a null object nothing is called, and the result is 0, false, null or empty.
template <class T, class C, class R, class... P, class... A>
requires std::derived_from<T, C> std::decay_t<R> callIf(T* object, R (C::*member)(P...), A&&... args)
{
    return object ? (object->*member)(std::forward<A>(args)...) : std::decay_t<R>();
}

template <class T, class C, class R, class... P, class... A>
requires std::derived_from<T, C> std::decay_t<R> callIf(T* object, R (C::*member)(P...) const, A&&... args)
{
    return object ? (object->*member)(std::forward<A>(args)...) : std::decay_t<R>();
}
