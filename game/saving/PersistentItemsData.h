#pragma once

#include "engine/scene/Component.h"
#include "game/placement/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class ItemBase;
class ItemDraggable;

/// Lists of the gifts and gift-storage items, which survive being destroyed and scene resets and then reappear in the
/// storage. The lists are saved together with the scene.
class PersistentItemsData {
public:
    static void SaveToList(ItemDraggable& item); // only if CanBeSavedInStorage
    static void SaveToList(const std::string& id);
    static void SaveNewlySpawnedPrefabToList(ItemDraggable& item); // including its nested items
    static void RemoveFromList(const std::string& id);
    static bool IsItemPersistent(const std::string& id);
    static const std::vector<std::string>& GetSavedIds();

    /// Discards the lists in memory and reads the stored ones.
    static void Reload();

    // Items that are persistent only because they were put into a storage.
    static void SaveToContainerList(const std::string& id);
    static void RemoveFromContainerList(const std::string& id);
    static bool IsItemInContainerIds(const std::string& id);
    static const std::vector<std::string>& GetSavedContainerIds();

    // Deleted items that are waiting to reappear.
    static bool AddItemToDeletedList(const std::string& id); // true if new; call SaveDeletedList afterwards
    static void SaveDeletedList();
    static void SaveAllItemsToDeletedList();
    static const std::vector<std::string>& GetDeletedIds();
    static void ClearDeletedIds(const std::vector<std::string>& ids);
};

/// Marks the items in its container as persistent.
class PersistentStorage final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    void OnItemPlaced(ItemBase& item);
    void OnItemRemoved(ItemBase& item);

    engine::Ref<ItemsContainer> container;
};

} // namespace VidorudIvode
