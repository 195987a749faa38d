#pragma once

#include <initializer_list>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "data/util/Items.h"
#include "engine/core/Clock.h"

// How the local game server reads and writes the data of requests and replies: dictionaries and arrays of
// texts.

// A member of a record: texts and numbers travel as text, flags as "Y" or "N".
class Member {
public:
    Member(const char* text) : value_(engine::text(text)) {}
    Member(std::string text) : value_(engine::text(std::move(text))) {}
    Member(bool flag) : value_(engine::text(flag ? "Y" : "N")) {}
    template <class T>
    requires(std::is_integral_v<T> && !std::is_same_v<T, bool>) Member(T number)
        : value_(engine::text(std::to_string(number)))
    {}
    template <class T>
    Member(const Ref<T>& object) : value_(object)
    {}
    const Ref<Object>& value() const { return value_; }

private:
    Ref<Object> value_;
};

inline Ref<Dictionary> record(std::initializer_list<std::pair<const char*, Member>> members)
{
    auto made = make<Dictionary>();
    for (auto& [key, member] : members) made->set(key, member.value());
    return made;
}

inline Ref<Array> listOf(std::initializer_list<Member> members)
{
    auto made = make<Array>();
    for (auto& member : members) made->add(member.value());
    return made;
}

// The list's first record with this value under `key`; null when there is none.
inline Dictionary* findRecord(const Array* list, const char* key, const std::string& value)
{
    for (auto& entry : all<Dictionary>(list)) {
        if (entry->text(key) == value) return entry;
    }
    return nullptr;
}

// The first record of an act's list "obj"; null when there is none.
inline Dictionary* firstObject(const Dictionary& parameters)
{
    auto* objects = parameters.array("obj");
    return objects ? objects->at<Dictionary>(0) : nullptr;
}

// The index of the text whose first field (before "|") is this id; -1 when there is none.
inline int indexOfId(const Array* texts, const std::string& id)
{
    const std::string start = id + "|";
    for (int i = 0; texts && i < texts->count(); ++i) {
        auto* text = texts->at<String>(i);  // a pointer, as copying each text of a large town is slow
        if (text && text->get().starts_with(start)) return i;
    }
    return -1;
}

// Lists of ids
inline bool holds(const Array* ids, const std::string& id)
{
    for (int i = 0; ids && i < ids->count(); ++i) {
        if (ids->textAt(i) == id) return true;
    }
    return false;
}

inline void removeId(Array* ids, const std::string& id)
{
    auto entry = engine::text(id);
    ids->removeEqual(entry);
}

// Accounts keep the times of a town's objects and trains in milliseconds, and all other times in seconds.
inline int64_t now() { return Clock::milliseconds(); }
inline int64_t seconds() { return Clock::now().seconds; }
inline int64_t dayNumber() { return Clock::day(seconds()); }
