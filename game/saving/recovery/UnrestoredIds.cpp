/*
 * Remembers the ids of a stored list with their old index, and puts those that nobody settled back
 * into the list to be saved.
 */
#include "game/saving/recovery/UnrestoredIds.h"

#include "game/saving/SavableIDs.h"

#include <algorithm>

namespace VidorudIvode {

void UnrestoredIds::Expect(const std::vector<std::string>& stored)
{
    entries.clear();
    for (const std::string& id : stored)
        entries.push_back({entries.size(), id});
}

void UnrestoredIds::Settle(const std::string& id)
{
    std::erase_if(entries, [&](const Entry& entry) { return entry.id == id; });
}

void UnrestoredIds::AddTo(std::vector<std::string>& present) const
{
    // Going by ascending place keeps later indexes right: 0:a and 2:c added to {b} give a, b, c.
    for (const Entry& entry : entries)
        if (!SavableIDs::Find(entry.id))
            present.insert(present.begin() + static_cast<long>(std::min(entry.place, present.size())), entry.id);
}

} // namespace VidorudIvode
