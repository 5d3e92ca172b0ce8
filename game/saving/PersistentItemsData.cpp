/*
 * Keeps three stored lists of item ids: persistent items, those that are persistent because a
 * storage holds them, and deleted ones waiting to reappear. Each is read from RecordFiles when the
 * shared state is constructed and then served from memory; changes go back through Store.
 * PersistentStorage feeds the first two lists from the placed and removed events of its container.
 */
#include "game/saving/PersistentItemsData.h"

#include "engine/core/PerRun.h"
#include "engine/reflection/Records.h"
#include "game/core/records/RecordFiles.h"
#include "game/items/ItemDraggable.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>
#include <unordered_set>

namespace VidorudIvode {

namespace {

struct PersistentIdsList {
    std::vector<std::string> persistentIds;
    void Fields(engine::FieldVisitor& f) { f("persistentIds", persistentIds); }
};

/// A stored list of unique ids in insertion order.
class StoredList {
public:
    explicit StoredList(const char* key) : key(key)
    {
        engine::FromJson(RecordFiles::Value(key), list);
        // The set mirrors the list for fast lookups. Add and Remove have to change both, or
        // Contains would disagree with what is stored.
        known.insert(list.persistentIds.begin(), list.persistentIds.end());
    }

    const std::vector<std::string>& Ids() const { return list.persistentIds; }
    bool Contains(const std::string& id) const { return known.contains(id); }
    bool Add(const std::string& id)
    {
        // A repeated id keeps its first place in the list.
        const bool isNew = known.insert(id).second;
        if (isNew)
            list.persistentIds.push_back(id);
        return isNew;
    }
    void Remove(const std::string& id)
    {
        if (known.erase(id) > 0)
            std::erase(list.persistentIds, id);
    }
    void Store() const { RecordFiles::SetValue(key, engine::ToJson(list)); }

private:
    const char* key;
    PersistentIdsList list;
    std::unordered_set<std::string> known;
};

// The member initializers read the stored lists, so constructing a state is what loads them.
struct PersistentState {
    StoredList saved{"saved_persistent_items"};
    StoredList savedInContainers{"saved_persistent_container_items"};
    StoredList deleted{"deleted_persistent_items"};
};
engine::PerRun<PersistentState> persistentState;

} // namespace

void PersistentItemsData::SaveToList(ItemDraggable& item)
{
    if (item.CanBeSavedInStorage())
        SaveToList(item.InstanceID());
}

void PersistentItemsData::SaveToList(const std::string& id)
{
    persistentState->saved.Add(id);
    persistentState->saved.Store();
}

void PersistentItemsData::SaveNewlySpawnedPrefabToList(ItemDraggable& item)
{
    for (ItemDraggable* part : item.GetAllInChildren<ItemDraggable>(true))
        SaveToList(*part);
}

void PersistentItemsData::RemoveFromList(const std::string& id)
{
    persistentState->saved.Remove(id);
    persistentState->saved.Store();
}

bool PersistentItemsData::IsItemPersistent(const std::string& id) { return persistentState->saved.Contains(id); }

const std::vector<std::string>& PersistentItemsData::GetSavedIds() { return persistentState->saved.Ids(); }

// Builds a new state, which reads all three keys again. Ids added to the deleted list but not yet
// stored are lost.
void PersistentItemsData::Reload() { *persistentState = {}; }

void PersistentItemsData::SaveToContainerList(const std::string& id)
{
    persistentState->savedInContainers.Add(id);
    persistentState->savedInContainers.Store();
}

void PersistentItemsData::RemoveFromContainerList(const std::string& id)
{
    persistentState->savedInContainers.Remove(id);
    persistentState->savedInContainers.Store();
}

bool PersistentItemsData::IsItemInContainerIds(const std::string& id)
{
    return persistentState->savedInContainers.Contains(id);
}
const std::vector<std::string>& PersistentItemsData::GetSavedContainerIds()
{
    return persistentState->savedInContainers.Ids();
}

// Changes memory alone, so that several ids can be added before a single SaveDeletedList.
bool PersistentItemsData::AddItemToDeletedList(const std::string& id) { return persistentState->deleted.Add(id); }
void PersistentItemsData::SaveDeletedList() { persistentState->deleted.Store(); }

void PersistentItemsData::SaveAllItemsToDeletedList()
{
    // The ids stay in the saved list as well, and those already waiting are not added twice.
    for (const std::string& id : persistentState->saved.Ids())
        persistentState->deleted.Add(id);
    persistentState->deleted.Store();
}

const std::vector<std::string>& PersistentItemsData::GetDeletedIds() { return persistentState->deleted.Ids(); }

void PersistentItemsData::ClearDeletedIds(const std::vector<std::string>& ids)
{
    // Remove erases from that same list, which would invalidate the iterators of a loop running
    // over it directly.
    for (const std::string& id : std::vector(ids)) // copied: `ids` may be the list itself
        persistentState->deleted.Remove(id);
    persistentState->deleted.Store();
}

// Storage

void PersistentStorage::Fields(engine::FieldVisitor& f) { f("container", container); }

void PersistentStorage::Validate()
{
    // Falls back to the container on the same object. SwitchedOn relies on it being set.
    if (!container)
        container = Get<ItemsContainer>();
}

void PersistentStorage::SwitchedOn()
{
    container->OnItemPlaced.Add(this, &PersistentStorage::OnItemPlaced);
    container->OnItemRemoved.Add(this, &PersistentStorage::OnItemRemoved);
}

void PersistentStorage::SwitchedOff()
{
    if (!container)
        return;
    container->OnItemPlaced.Remove(this, &PersistentStorage::OnItemPlaced);
    container->OnItemRemoved.Remove(this, &PersistentStorage::OnItemRemoved);
}

void PersistentStorage::OnItemPlaced(ItemBase& item)
{
    const std::string id = item.InstanceID();
    // An item that was persistent before gets no entry in the container list, so taking it out of
    // the storage later leaves it persistent.
    if (PersistentItemsData::IsItemPersistent(id))
        return;
    if (auto* draggable = item.As<ItemDraggable>())
        PersistentItemsData::SaveToList(*draggable);
    // Noted whether or not the item was added to the saved list above; RemoveFromList ignores an
    // id that isn't there.
    PersistentItemsData::SaveToContainerList(id);
}

void PersistentStorage::OnItemRemoved(ItemBase& item)
{
    const std::string id = item.InstanceID();
    // Undoes just what OnItemPlaced did: an id missing from the container list owes its
    // persistence to something else and keeps it.
    if (!PersistentItemsData::IsItemInContainerIds(id))
        return;
    PersistentItemsData::RemoveFromList(id);
    PersistentItemsData::RemoveFromContainerList(id);
}

} // namespace VidorudIvode
