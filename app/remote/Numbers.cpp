/*
 * Numbers objects by their life and keeps number n at index n - 1; entries are not removed, so
 * numbers are not reused.
 */
#include "app/remote/Numbers.h"

#include "engine/scene/Object.h"

using namespace engine;

namespace town {

int Numbers::Of(Object& object)
{
    // An index reused with another generation makes another key, and so gets a new number.
    const uint64_t life = uint64_t(object.Life().index) << 32 | object.Life().generation;
    const auto [known, isNew] = byLife.emplace(life, static_cast<int>(objects.size()) + 1);
    if (isNew)
        objects.emplace_back(object);
    return known->second;
}

Object* Numbers::Find(int64_t number) const
{
    return number >= 1 && static_cast<size_t>(number) <= objects.size() ? objects[size_t(number) - 1].Get() : nullptr;
}

} // namespace town
