/*
 * Implements the shared text, the list and the insertion-ordered maps that hold objects by counted
 * reference. A map keeps its entries in a vector, and from a certain size on also an index from
 * key to position, which every change must keep in step. Lists and maps never store null: adding
 * it to a list does nothing, and setting it in a map removes the key. Objects that are replaced or
 * removed are released only once the container is consistent again, since their destructors may
 * reach back into it. A clone shares the values, while a deep copy rebuilds nested containers and
 * texts.
 */
#include "engine/core/Containers.h"

namespace engine {

bool String::equals(const Object* other) const
{
    auto* string = as<const String>(other);
    return string && string->text_ == text_;
}

Ref<String> text(std::string value) { return Ref<String>::adopt(new String(std::move(value))); }

std::string textOf(const Object* value)
{
    auto* string = as<const String>(value);
    return string ? string->get() : std::string();
}

Object* Array::at(int index) const
{
    return index >= 0 && index < count() ? items_[static_cast<size_t>(index)].get() : nullptr;
}

void Array::add(Ref<Object> item)
{
    if (item) items_.push_back(std::move(item));
}

void Array::addAll(const Array* other)
{
    if (!other) return;
    // Copied first because `other` may be this very array, and a vector can't insert a range of
    // its own elements.
    auto added = other->items_;
    items_.insert(items_.end(), added.begin(), added.end());
}

void Array::insert(int index, Ref<Object> item)
{
    // An index out of range is moved to the nearest end: among 3 items, -5 inserts at 0 and 9 at
    // 3.
    if (item) items_.insert(items_.begin() + std::clamp(index, 0, count()), std::move(item));
}

void Array::replace(int index, Ref<Object> item)
{
    // After the swap the parameter holds the old item, which is released when the call ends, with
    // the new one already in place.
    if (item && at(index)) std::swap(items_[static_cast<size_t>(index)], item);
}

void Array::swap(int a, int b)
{
    if (at(a) && at(b)) std::swap(items_[static_cast<size_t>(a)], items_[static_cast<size_t>(b)]);
}

void Array::removeAt(int index)
{
    if (!at(index)) return;
    auto place = items_.begin() + index;
    // Destroyed after the array is consistent again, as its destructor may use the array.
    Ref<Object> removed = std::move(*place);
    items_.erase(place);
}

// For an absent item indexOf gives -1, which removeAt ignores.
void Array::remove(const Object* item) { removeAt(indexOf(item)); }

void Array::removeEqual(const Object* item)
{
    for (int i = 0; i < count(); ++i) {
        if (items_[static_cast<size_t>(i)]->equals(item)) return removeAt(i);
    }
}

// The swap leaves the array empty before the items are released, and also gives back its memory,
// which vector::clear would not.
void Array::clear() { std::vector<Ref<Object>>().swap(items_); }

int Array::indexOf(const Object* item) const
{
    for (int i = 0; i < count(); ++i) {
        if (items_[static_cast<size_t>(i)].get() == item) return i;
    }
    return -1;
}

void Array::sort(const std::function<bool(Object*, Object*)>& before)
{
    // The standard sort requires `before` to be a consistent strict order; use insertionSort where
    // that can't be promised.
    std::stable_sort(items_.begin(), items_.end(),
                     [&](const Ref<Object>& a, const Ref<Object>& b) { return before(a.get(), b.get()); });
}

void Array::insertionSort(const std::function<bool(Object*, Object*)>& before)
{
    for (size_t i = 1; i < items_.size(); ++i) {
        // Each item moves left past its neighbours while `before` says so. It makes at most i
        // swaps, so the sort ends even if `before` contradicts itself.
        for (size_t k = i; k > 0 && before(items_[k].get(), items_[k - 1].get()); --k) {
            std::swap(items_[k], items_[k - 1]);
        }
    }
}

Object* Array::clone() const
{
    auto* copied = new Array();
    copied->items_ = items_;
    return copied;
}

namespace {
constexpr size_t kIndexedFrom = 12;  // for fewer keys a linear search is as fast as a hash
}

template <class Key>
int OrderedMap<Key>::find(KeyView key) const
{
    // The index is either empty or complete, so a key missing from it is missing from the map.
    if (!index_.empty()) {
        auto found = index_.find(key);
        return found == index_.end() ? -1 : found->second;
    }
    for (size_t i = 0; i < entries_.size(); ++i) {
        if (entries_[i].key == key) return static_cast<int>(i);
    }
    return -1;
}

template <class Key>
void OrderedMap<Key>::set(KeyView key, Ref<Object> value)
{
    if (!value) return remove(key);
    int i = find(key);
    if (i >= 0) {
        // The key keeps its place, and the old value is released on return.
        std::swap(entries_[static_cast<size_t>(i)].value, value);
        return;
    }
    entries_.push_back({Key(key), std::move(value)});
    if (!index_.empty()) {
        index_.emplace(entries_.back().key, count() - 1);
    } else if (entries_.size() >= kIndexedFrom) {
        // The twelfth key brings all entries into the index at once. It then stays in use even if
        // the map shrinks, until the last key is gone.
        for (size_t k = 0; k < entries_.size(); ++k) index_.emplace(entries_[k].key, static_cast<int>(k));
    }
}

template <class Key>
void OrderedMap<Key>::remove(KeyView key)
{
    int i = find(key);
    if (i < 0) return;
    // Moved out so that the value outlives the changes below. `key` may be a view into this entry,
    // so from here on only removed.key is used.
    Entry removed = std::move(entries_[static_cast<size_t>(i)]);
    entries_.erase(entries_.begin() + i);
    if (index_.empty()) return;
    index_.erase(removed.key);
    // Later entries have moved up by one: after removing place 3 of 15, places 4 to 14 become 3 to
    // 13.
    for (auto& [_, place] : index_) {
        if (place > i) --place;
    }
}

template <class Key>
void OrderedMap<Key>::clear()
{
    index_.clear();
    std::vector<Entry>().swap(entries_);
}

template <class Key>
Ref<Array> OrderedMap<Key>::values() const
{
    auto all = make<Array>();
    for (auto& entry : entries_) all->add(entry.value);
    return all;
}

// The member templates are defined only here, so each key type in use must be instantiated here.
template class OrderedMap<std::string>;
template class OrderedMap<int>;

std::string_view Dictionary::view(std::string_view key) const
{
    auto* string = get<const String>(key);
    return string ? std::string_view(string->get()) : std::string_view();
}

Ref<Array> Dictionary::keys() const
{
    auto all = make<Array>();
    for (auto& entry : entries()) all->add(entry.key);
    return all;
}

Object* Dictionary::clone() const
{
    auto* copied = new Dictionary();
    copied->shareEntriesOf(*this);
    return copied;
}

namespace {
// Recurses through dictionaries and arrays, so a container must not contain itself. Values of
// other types, IntDictionary among them, are shared with the original.
Ref<Object> deepCopyOf(const Ref<Object>& value)
{
    if (auto* dictionary = as<Dictionary>(value)) return dictionary->deepCopy();
    if (auto* array = as<Array>(value)) {
        auto copied = make<Array>();
        for (auto& item : *array) copied->add(deepCopyOf(item));
        return copied;
    }
    if (auto* string = as<String>(value)) return text(string->get());
    return value;
}
}  // namespace

Ref<Dictionary> Dictionary::deepCopy() const
{
    auto copied = make<Dictionary>();
    for (auto& [key, value] : entries()) copied->set(key, deepCopyOf(value));
    return copied;
}

Object* IntDictionary::clone() const
{
    auto* copied = new IntDictionary();
    copied->shareEntriesOf(*this);
    return copied;
}

}  // namespace engine
