#pragma once

#include <type_traits>
#include <utility>

// What a record answers, or nothing (null, 0, false, an empty text) while there is no record:
//     of(shown_, &UserData::getTownSize, townID_)
template <class Record, class Base, class R, class... P, class... A>
std::decay_t<R> of(Record* record, R (Base::*member)(P...), A&&... args)
{
    return record ? (record->*member)(std::forward<A>(args)...) : std::decay_t<R>();
}
template <class Record, class Base, class R, class... P, class... A>
std::decay_t<R> of(Record* record, R (Base::*member)(P...) const, A&&... args)
{
    return record ? (record->*member)(std::forward<A>(args)...) : std::decay_t<R>();
}
