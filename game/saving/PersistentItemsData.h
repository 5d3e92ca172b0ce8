#pragma once

#include "engine/scene/Component.h"
#include "game/placement/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class ItemBase;
class ItemDraggable;

/// Gifts, and what lies in a gift storage, outlive the destruction of the thing and the reset of its
/// scene: they are listed here, and come back in the storage. The lists are stored when the scene is.
class PersistentItemsData {
public:
    static void SaveToList(ItemDraggable& item); // if it can be kept in a storage
    static void SaveToList(const std::string& id);
    static void SaveNewlySpawnedPrefabToList(ItemDraggable& item); // with all in it
    static void RemoveFromList(const std::string& id);
    static bool IsItemPersistent(const std::string& id);
    static const std::vector<std::string>& GetSavedIds();

    /// The lists as they are stored.
    static void Reload();

    // Those that are listed only because they were put into a storage.
    static void SaveToContainerList(const std::string& id);
    static void RemoveFromContainerList(const std::string& id);
    static bool IsItemInContainerIds(const std::string& id);
    static const std::vector<std::string>& GetSavedContainerIds();

    // Those that wait to come back.
    static bool AddItemToDeletedList(const std::string& id); // true when it is new; stored by the next call
    static void SaveDeletedList();
    static void SaveAllItemsToDeletedList();
    static const std::vector<std::string>& GetDeletedIds();
    static void ClearDeletedIds(const std::vector<std::string>& ids);
};

/// Keeps what lies in its container.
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
