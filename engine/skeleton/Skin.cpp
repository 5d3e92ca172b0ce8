/*
 * Keeps a skin's entries in one vector and searches it linearly by slot and name. Set replaces a
 * match instead of adding a second one, so a pair of slot and name stays unique.
 */
#include "engine/skeleton/Skin.h"

#include <algorithm>

namespace engine {

Skin::Entry* Skin::EntryOf(int slot, std::string_view entryName)
{
    const auto found =
        std::ranges::find_if(entries, [&](const Entry& e) { return e.slot == slot && e.name == entryName; });
    // The pointer leads into the vector, so it holds only until an entry is added or removed.
    return found == entries.end() ? nullptr : &*found;
}

std::shared_ptr<Attachment> Skin::Find(int slot, std::string_view entryName) const
{
    const Entry* entry = const_cast<Skin*>(this)->EntryOf(slot, entryName);
    return entry ? entry->attachment : nullptr;
}

const Skin::Entry* Skin::FindFirst(std::string_view entryName) const
{
    // With the same name in several slots, the entry added earliest wins.
    const auto found = std::ranges::find(entries, entryName, &Entry::name);
    return found == entries.end() ? nullptr : &*found;
}

void Skin::Set(int slot, std::string_view entryName, std::shared_ptr<Attachment> attachment)
{
    if (Entry* entry = EntryOf(slot, entryName))
        entry->attachment = std::move(attachment);
    else
        entries.push_back({slot, std::string(entryName), std::move(attachment)});
}

bool Skin::Remove(int slot, std::string_view entryName)
{
    return std::erase_if(entries, [&](const Entry& e) { return e.slot == slot && e.name == entryName; }) > 0;
}

void Skin::Merge(const Skin& other)
{
    // Merging a skin with itself only replaces entries, so the vector does not grow during the
    // loop.
    for (const Entry& entry : other.entries)
        Set(entry.slot, entry.name, entry.attachment);
}

} // namespace engine
