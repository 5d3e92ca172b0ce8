#pragma once

#include "engine/core/Lists.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"

#include <algorithm>
#include <string_view>
#include <utility>
#include <vector>

namespace VidorudIvode {

class CollectionExtensions {
public:
    template <class T>
    static void Shuffle(std::vector<T>& list)
    {
        for (size_t n = list.size(); n > 1; --n)
            std::swap(list[static_cast<size_t>(engine::Random::Whole(0, static_cast<int>(n)))], list[n - 1]);
    }

    /// A random distinct value other than `excluded`; `excluded` itself if there is no other.
    template <class T>
    static T GetRandomItemFromList(const std::vector<T>& list, const T& excluded)
    {
        std::vector<T> others;
        for (const T& item : list)
            if (!(item == excluded))
                engine::AddOnce(others, item);
        return list.empty() ? T() : others.empty() ? excluded : engine::Random::Pick(others);
    }
};

class ListExtensions {
public:
    /// Removes null references. Returns true if there were any.
    template <class Reference>
    static bool RemoveEmptyValues(std::vector<Reference>& list, bool log = false, std::string_view listName = {})
    {
        const size_t removed = std::erase_if(list, [](const Reference& item) { return !item; });
        if (removed > 0 && log)
            engine::LogInfo("<color=yellow>{} list had {} null items.</color>", listName, removed);
        return removed > 0;
    }

    /// Equal elements in the same order.
    template <class T>
    static bool IsEqual(const std::vector<T>& list, const std::vector<T>& other)
    {
        return list == other;
    }

    /// The default value when the list is empty.
    template <class T>
    static T GetRandomElement(const std::vector<T>& list)
    {
        return list.empty() ? T() : engine::Random::Pick(list);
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
