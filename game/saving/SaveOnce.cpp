/*
 * Holds the set of items noted as done, which exists from the construction of a SaveOnce scope to
 * its destruction; a second scope inside the first would empty it and end both.
 */
#include "game/saving/SaveOnce.h"

#include "engine/core/PerRun.h"

#include <optional>
#include <unordered_set>

namespace VidorudIvode {

namespace {

struct ItemsDone {
    std::optional<std::unordered_set<const SavableItem*>> items; // null outside a scope
};
engine::PerRun<ItemsDone> done;

} // namespace

SaveOnce::SaveOnce() { done->items.emplace(); }
SaveOnce::~SaveOnce() { done->items.reset(); }

bool SaveOnce::IsDone(const SavableItem& item) { return done->items && done->items->contains(&item); }

void SaveOnce::NoteDone(const SavableItem& item)
{
    if (done->items)
        done->items->insert(&item);
}

} // namespace VidorudIvode
