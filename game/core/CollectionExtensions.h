#pragma once

#include "engine/core/Lists.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"

#include <algorithm>
#include <iterator>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace VidorudIvode {

/// Random picks that exclude something need at least one candidate, unless stated otherwise.
class CollectionExtensions {
public:
    template <class T>
    static void Shuffle(std::vector<T>& list)
    {
        for (size_t n = list.size(); n > 1; --n)
            std::swap(list[static_cast<size_t>(engine::Random::Whole(0, static_cast<int>(n)))], list[n - 1]);
    }

    template <class T>
    static std::vector<T> GetShuffledCopy(std::vector<T> list)
    {
        Shuffle(list);
        return list;
    }

    /// The default value when the list is empty.
    template <class T>
    static T GetRandomItemFromList(const std::vector<T>& list)
    {
        return list.empty() ? T() : engine::Random::Pick(list);
    }
    /// A random distinct value other than `excluded`; `excluded` itself if there is no other.
    template <class T>
    static T GetRandomItemFromList(const std::vector<T>& list, const T& excluded)
    {
        const std::vector<T> others = Except(list, {excluded});
        return list.empty() ? T() : others.empty() ? excluded : engine::Random::Pick(others);
    }
    template <class T>
    static T GetRandomItemFromList(const std::vector<T>& list, const std::vector<T>& excluded)
    {
        return GetRandomItemFromList(Except(list, excluded));
    }
    template <class T>
    static T GetFirstItem(const std::vector<T>& list)
    {
        return list.empty() ? T() : list.front();
    }

    template <class Array>
    static auto GetRandomItemFromArray(const Array& array)
    {
        return array[static_cast<size_t>(engine::Random::Whole(0, static_cast<int>(std::size(array))))];
    }
    /// An item that occurs twice is picked twice as often.
    template <class Array, class T>
    static auto GetRandomItemFromArray(const Array& array, const T& excluded)
    {
        std::vector<std::ranges::range_value_t<Array>> others;
        std::ranges::copy_if(array, std::back_inserter(others), [&](const auto& item) { return !(item == excluded); });
        return engine::Random::Pick(others);
    }

    /// A random pair of key and value.
    template <class Dictionary>
    static auto GetRandomItemFromDictionary(const Dictionary& dictionary)
    {
        return *std::next(dictionary.begin(), engine::Random::Whole(0, static_cast<int>(dictionary.size())));
    }
    template <class Dictionary>
    static auto GetRandomItemFromDictionary(Dictionary dictionary, const typename Dictionary::key_type& excluded)
    {
        dictionary.erase(excluded);
        return GetRandomItemFromDictionary(dictionary);
    }

    /// Appends the dictionary's list for each of the keys that it holds.
    template <class V, class Dictionary>
    static std::vector<V> AppendItemsFromDictionary(std::vector<V> destination, const Dictionary& dictionary,
                                                    const std::vector<typename Dictionary::key_type>& keys)
    {
        for (const auto& key : keys)
            if (const auto found = dictionary.find(key); found != dictionary.end())
                destination.insert(destination.end(), found->second.begin(), found->second.end());
        return destination;
    }

    /// Equal elements in the same order, also of different kinds of collections.
    template <class One, class Other>
    static bool IsCollectionEqualTo(const One& one, const Other& other)
    {
        return std::ranges::equal(one, other);
    }

private:
    /// Each distinct value of the list that is not excluded.
    template <class T>
    static std::vector<T> Except(const std::vector<T>& list, const std::vector<T>& excluded)
    {
        std::vector<T> others;
        for (const T& item : list)
            if (std::ranges::find(excluded, item) == excluded.end())
                engine::AddOnce(others, item);
        return others;
    }
};

class ListExtensions {
public:
    /// Removes null references. Returns true if there were any. A list of numbers loses nothing.
    template <class T>
    static bool RemoveEmptyValues(std::vector<T>& list, bool log = false, std::string_view listName = {})
    {
        const size_t removed = std::erase_if(list, [](const T& item) { return !std::is_arithmetic_v<T> && !item; });
        if (removed > 0 && log)
            engine::LogInfo("<color=yellow>{} list had {} null items.</color>", listName, removed);
        return removed > 0;
    }

    /// Equal elements in the same order.
    template <class T>
    static bool IsAllValuesMatch(const std::vector<T>& list, const std::vector<T>& other)
    {
        return list == other;
    }
    /// Either list may be null, which equals only null.
    template <class T>
    static bool IsEqual(const std::vector<T>* list, const std::vector<T>* other)
    {
        return list && other ? IsAllValuesMatch(*list, *other) : list == other;
    }

    /// The default value when the list is empty.
    template <class T>
    static T GetRandomElement(const std::vector<T>& list)
    {
        return CollectionExtensions::GetRandomItemFromList(list);
    }

    /// Finds the first match. If there is none, sets `element` to its default and returns false.
    template <class T, class Predicate>
    static bool TryGetElement(const std::vector<T>& list, Predicate suits, T& element)
    {
        const auto found = std::ranges::find_if(list, suits);
        element = found == list.end() ? T() : *found;
        return found != list.end();
    }
};

} // namespace VidorudIvode
