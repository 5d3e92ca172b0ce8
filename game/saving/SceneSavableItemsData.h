#pragma once

#include "game/saving/SavableItemData.h"

#include <optional>
#include <string>
#include <vector>

namespace VidorudIvode {

/// The ids of a scene's loose items, those not in any container. Avatar locations are stored separately.
struct SceneSavableItemsData {
    static constexpr const char* SCENE_SAVABLE_ITEMS_DATA_NAME = "SceneSavableItemsData";

    SerializableList<std::string> savableItems;

    static std::optional<SceneSavableItemsData> Load(const std::string& sceneName);
    static bool Exists(const std::string& sceneName); // also if it is damaged
    /// Rebuilds an unreadable list from the loose item records that nothing else refers to.
    static SceneSavableItemsData Recover(const std::string& sceneName);
    void Save(const std::string& sceneName) const;
    /// Writes the list from a scene's default item records.
    static void SaveSceneSavableItemsData(const std::vector<SavableItemData>& records, const std::string& sceneName);
    /// Appends ids. Returns false, and creates no list, if the scene has none.
    static bool UpdateData(const std::vector<std::string>& ids, const std::string& sceneName);

    // For a scene that is not loaded. The removed gifts are listed to reappear elsewhere.
    static void RemoveGiftsFromScene(const std::string& sceneName);
    static void RemoveGiftsFromContainers(const std::string& sceneName); // does not list them
    /// Moves the records of loose non-gift items to REMOVED_DRAGGABLE_ITEMS; their contents' records stay.
    static void DeleteDraggableItems(const std::string& sceneName, bool trySaveGifts);
    static void SaveDeletedGiftFromContainers(const std::string& sceneName);
    static void SaveDeletedGiftFromContainers(const ContainerLists& lists);

    static bool IsWhole(engine::Node json) { return json["savableItems"]["list"].IsList(); }
    void Fields(engine::FieldVisitor& f);
};

class SavableItemsHelper {
public:
    /// The records of all items in a scene, including nested ones; loose items first.
    static std::vector<SavableItemData> GetCurrentSavableItemsDataFromScene(const std::string& sceneName);
    /// The records of everything that an avatar or an item holds, including nested items.
    static std::vector<SavableItemData> GetContents(const SavableStaticContainerData& record);
};

} // namespace VidorudIvode
