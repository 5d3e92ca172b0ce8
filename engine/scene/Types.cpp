/*
 * Keeps the registered types and finds them by name or by std::type_info. Entry() adds a type to
 * an owning list and to two sorted indexes, which the two Find() overloads then bisect.
 * FindComponent() is a search of its own through one object's components, by type name and
 * ordinal.
 */
#include "engine/scene/Types.h"

#include "engine/assets/Asset.h"
#include "engine/core/PerRun.h"

#include <algorithm>
#include <cassert>
#include <charconv>

namespace engine {

namespace {
PerRun<Types> known;
}

Types& Types::Known() { return *known; }

std::string_view TypeEntry::ShortName() const { return std::string_view(name).substr(name.rfind(':') + 1); }

Component* TypeEntry::MakeComponent() const { return makeComponent(); }
std::unique_ptr<Asset> TypeEntry::MakeAsset() const { return makeAsset(); }

TypeEntry& Types::Entry(std::string_view name, const std::type_info& type)
{
    assert(!Find(type) && "the type is registered twice");
    TypeEntry& entry = *entries.emplace_back(std::make_unique<TypeEntry>());
    entry.name = name;
    // Sorted by the address of the type_info, which is also what Find() compares.
    byType.insert(std::ranges::lower_bound(byType, &type, {}, [](const auto& e) { return e.first; }), {&type, &entry});
    // The name must be set by now, as it is the sort key.
    byShortName.insert(std::ranges::upper_bound(byShortName, entry.ShortName(), {}, &TypeEntry::ShortName), &entry);
    return entry;
}

const TypeEntry* Types::Find(std::string_view name) const
{
    // Without a colon, rfind() gives npos and npos + 1 wraps to 0, so the whole name remains.
    const std::string_view shortName = name.substr(name.rfind(':') + 1);
    const auto namesakes = std::ranges::equal_range(byShortName, shortName, {}, &TypeEntry::ShortName);
    for (const TypeEntry* entry : namesakes)
        if (entry->name == name)
            return entry;
    // A qualified name must have matched in full above: "a::Item" does not yield "b::Item".
    return shortName == name && namesakes.size() == 1 ? namesakes.front() : nullptr;
}

const TypeEntry* Types::Find(const std::type_info& type) const
{
    const auto found = std::ranges::lower_bound(byType, &type, {}, [](const auto& e) { return e.first; });
    return found != byType.end() && found->first == &type ? found->second : nullptr;
}

Component* FindComponent(const Object& object, std::string_view name)
{
    const std::string_view type = name.substr(0, name.find('#'));
    // "Image#2" gives the type "Image" and the number 2, which the loop counts down to 0. A number
    // that cannot be parsed leaves 1, the first match.
    int number = 1;
    if (type.size() < name.size())
        std::from_chars(name.data() + type.size() + 1, name.data() + name.size(), number);
    for (Component* component : object.Components())
        if ((component->Type().ShortName() == type || component->Type().Name() == type) && --number == 0)
            return component;
    return nullptr;
}

const TypeEntry& detail::EntryOf(const std::type_info& type)
{
    const TypeEntry* entry = Types::Known().Find(type);
    assert(entry && "the type is not registered");
    return *entry;
}

} // namespace engine
