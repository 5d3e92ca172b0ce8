#pragma once

#include <algorithm>
#include <functional>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

/// Appends the value unless the list has it. Returns true if it was added.
template <class T>
bool AddOnce(std::vector<T>& list, std::type_identity_t<T> value)
{
    if (std::find(list.begin(), list.end(), value) != list.end())
        return false;
    list.push_back(std::move(value));
    return true;
}

/// The index of the first element whose `key` equals `value`, or -1.
template <class List, class Value, class Key = std::identity>
int IndexOf(const List& list, const Value& value, Key key = {})
{
    const auto found = std::ranges::find(list, value, key);
    return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}

} // namespace engine
