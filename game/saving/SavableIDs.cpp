/*
 * Maps each id to the object that registered it first, in one table per run. An entry's reference
 * can be empty, so Find may return null for an id that is still in the table.
 */
#include "game/saving/SavableIDs.h"

#include "engine/core/PerRun.h"
#include "game/saving/SavableStaticItem.h"

#include <unordered_map>

namespace VidorudIvode {

namespace {

engine::PerRun<std::unordered_map<std::string, engine::Ref<SavableStaticItem>>> owners;

} // namespace

SavableStaticItem* SavableIDs::Find(const std::string& id)
{
    const auto owner = owners->find(id);
    return owner == owners->end() ? nullptr : owner->second.Get();
}

void SavableIDs::Add(SavableStaticItem& item)
{
    // A new id gets an empty entry here, and an entry whose reference is empty is taken over in
    // the same way.
    engine::Ref<SavableStaticItem>& owner = (*owners)[item.OriginalID()];
    if (!owner)
        owner = item;
}

void SavableIDs::Remove(SavableStaticItem& item)
{
    // A second object with the same id must not remove the entry of the first.
    if (const auto owner = owners->find(item.OriginalID()); owner != owners->end() && owner->second == &item)
        owners->erase(owner);
}

} // namespace VidorudIvode
