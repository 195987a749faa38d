#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Text.h"

namespace engine {

// A text that several holders share: all of them see a change.
class String final : public Object {
public:
    String() = default;
    explicit String(std::string text) : text_(std::move(text)) {}

    const std::string& get() const { return text_; }
    const char* c_str() const { return text_.c_str(); }
    void set(std::string text) { text_ = std::move(text); }
    bool empty() const { return text_.empty(); }
    size_t length() const { return text_.size(); }

    int intValue() const { return toInt(text_); }

    Object* clone() const override { return new String(text_); }
    bool equals(const Object* other) const override;

private:
    std::string text_;
};

Ref<String> text(std::string value);      // makes a String with this value
std::string textOf(const Object* value);  // the value of a String; "" for null and for other types

class Data final : public Object {
public:
    Data() = default;
    explicit Data(std::string bytes) : bytes_(std::move(bytes)) {}
    const std::string& bytes() const { return bytes_; }
    size_t size() const { return bytes_.size(); }

private:
    std::string bytes_;
};

// An ordered list of objects of any types, never null. Reading a wrong index, or an item as the wrong type,
// gives null.
class Array final : public Object {
public:
    int count() const { return static_cast<int>(items_.size()); }
    bool empty() const { return items_.empty(); }
    Object* at(int index) const;
    template <class T>
    T* at(int index) const
    {
        return as<T>(at(index));
    }
    Object* last() const { return at(count() - 1); }
    std::string textAt(int index) const { return textOf(at(index)); }

    void reserve(int count) { items_.reserve(static_cast<size_t>(count)); }
    void add(Ref<Object> item);
    void add(std::string value) { add(text(std::move(value))); }
    void addAll(const Array* other);
    void insert(int index, Ref<Object> item);
    void replace(int index, Ref<Object> item);
    void swap(int a, int b);
    void removeAt(int index);
    void removeLast() { removeAt(count() - 1); }
    void remove(const Object* item);  // removes the first entry that is this very object
    // Removes the first entry that equals `item`; texts compare by content.
    void removeEqual(const Object* item);
    void clear();

    int indexOf(const Object* item) const;  // -1 when absent
    bool has(const Object* item) const { return indexOf(item) >= 0; }

    // A stable sort; `before(a, b)` returns whether a comes first.
    void sort(const std::function<bool(Object*, Object*)>& before);
    // Swaps neighbours until no more swaps are needed. `before` needn't be a consistent order.
    void insertionSort(const std::function<bool(Object*, Object*)>& before);

    Object* clone() const override;  // a shallow copy: both arrays share the items
    Ref<Array> copy() const { return Ref<Array>::adopt(static_cast<Array*>(clone())); }

    // A copy of the list, for loops during which items may be removed.
    std::vector<Ref<Object>> snapshot() const { return items_; }
    const std::vector<Ref<Object>>& items() const { return items_; }
    auto begin() const { return items_.begin(); }
    auto end() const { return items_.end(); }

private:
    std::vector<Ref<Object>> items_;
};

// A map that keeps its keys in insertion order. Setting an existing key keeps its place.
template <class Key>
class OrderedMap : public Object {
public:
    // Text keys are looked up through a view, without a copy.
    using KeyView = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>;
    struct Entry {
        Key key;
        Ref<Object> value;
    };

    int count() const { return static_cast<int>(entries_.size()); }
    bool empty() const { return entries_.empty(); }
    bool has(KeyView key) const { return find(key) >= 0; }
    Object* get(KeyView key) const
    {
        int i = find(key);
        return i < 0 ? nullptr : entries_[i].value.get();
    }
    template <class T>
    T* get(KeyView key) const
    {
        return as<T>(get(key));
    }

    void reserve(int count) { entries_.reserve(static_cast<size_t>(count)); }
    void set(KeyView key, Ref<Object> value);  // a null value removes the key
    void remove(KeyView key);
    void clear();

    const std::vector<Entry>& entries() const { return entries_; }
    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }
    Ref<Array> values() const;

protected:
    void shareEntriesOf(const OrderedMap& other)
    {
        entries_ = other.entries_;
        index_ = other.index_;
    }

private:
    int find(KeyView key) const;

    struct Hash : std::hash<KeyView> {
        using is_transparent = void;
    };
    std::vector<Entry> entries_;
    // Key to position. Only filled once the map is large enough to gain by an index.
    std::unordered_map<Key, int, Hash, std::equal_to<>> index_;
};

class Dictionary final : public OrderedMap<std::string> {
public:
    using OrderedMap::set;
    void set(std::string_view key, std::string value)
    {
        set(key, Ref<Object>(engine::text(std::move(value))));
    }
    void set(std::string_view key, const char* value) { set(key, std::string(value)); }

    // A missing key reads as the empty text, false or 0.
    std::string text(std::string_view key) const { return textOf(get(key)); }
    // Like text(), without a copy; valid only while the value is unchanged.
    std::string_view view(std::string_view key) const;
    bool boolean(std::string_view key) const { return toBool(view(key)); }
    int integer(std::string_view key) const { return toInt(view(key)); }
    int64_t integer64(std::string_view key) const { return toInt64(view(key)); }
    float real(std::string_view key) const { return toFloat(view(key)); }
    Dictionary* dictionary(std::string_view key) const { return get<Dictionary>(key); }
    Array* array(std::string_view key) const { return get<Array>(key); }

    Ref<Array> keys() const;
    Object* clone() const override;  // a shallow copy: both dictionaries share the values
    Ref<Dictionary> copy() const { return Ref<Dictionary>::adopt(static_cast<Dictionary*>(clone())); }
    Ref<Dictionary> deepCopy() const;  // also copies all nested dictionaries, arrays and texts
};

class IntDictionary final : public OrderedMap<int> {
public:
    Object* clone() const override;
};

}  // namespace engine
