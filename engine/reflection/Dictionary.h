/*
 * Keeps key-value pairs in one vector and finds a key by scanning from the front. Indexing by key
 * goes through that scan and adds a default value if the key is missing. Adding or removing
 * entries may move the others, so pointers and references obtained earlier must not be used
 * afterwards.
 */
#pragma once

#include <algorithm>
#include <utility>
#include <vector>

namespace engine {

/// A map that keeps insertion order.
/// Lookup is linear, which beats hashing for the few dozen entries that content has.
template <class K, class V>
class Dictionary {
public:
    using Key = K;
    using Value = V;
    using Entry = std::pair<K, V>;

    V* Find(const K& key)
    {
        const auto found = std::ranges::find(entries, key, &Entry::first);
        return found == entries.end() ? nullptr : &found->second;
    }
    const V* Find(const K& key) const { return const_cast<Dictionary*>(this)->Find(key); }
    bool Contains(const K& key) const { return Find(key) != nullptr; }
    V& operator[](const K& key)
    {
        if (V* value = Find(key))
            return *value;
        entries.emplace_back(key, V());
        return entries.back().second;
    }
    bool Remove(const K& key)
    {
        return std::erase_if(entries, [&](const Entry& e) { return e.first == key; }) > 0;
    }

    Entry& At(size_t index) { return entries[index]; }
    // Adds a blank entry without looking for duplicates. The caller fills in the key; if it
    // repeats one, Find returns the earlier entry.
    Entry& Append() { return entries.emplace_back(); }
    void clear() { entries.clear(); }
    size_t size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }
    auto begin() { return entries.begin(); }
    auto end() { return entries.end(); }
    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }

private:
    std::vector<Entry> entries;
};

} // namespace engine
