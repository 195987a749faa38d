#pragma once

#include <concepts>
#include <type_traits>
#include <utility>

// Calls an operation of an object that may be missing: `callIf(hud(), &TownMenuLayer::setGoldInfo, gold)`.
// Without the object nothing happens, and it returns 0, false, null or empty.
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
