#pragma once

#include "game/saving/SavableItemData.h"

#include <optional>
#include <string>
#include <vector>

namespace VidorudIvode {

/// Which things lie about in a scene, in nothing else. People are found by their own places.
struct SceneSavableItemsData {
    static constexpr const char* SCENE_SAVABLE_ITEMS_DATA_NAME = "SceneSavableItemsData";

    SerializableList<std::string> savableItems;

    static std::optional<SceneSavableItemsData> Load(const std::string& sceneName);
    /// For a list that cannot be read: all things that nobody else has.
    static SceneSavableItemsData Recover(const std::string& sceneName);
    void Save(const std::string& sceneName) const;
    /// Of a scene's things as they are shipped.
    static void SaveSceneSavableItemsData(const std::vector<SavableItemData>& records, const std::string& sceneName);
    /// Appends ids. False for a scene without a list, which gets none.
    static bool UpdateData(const std::vector<std::string>& ids, const std::string& sceneName);

    // For a scene that is not on. Gifts that are taken out of it wait to come back elsewhere.
    static void RemoveGiftsFromScene(const std::string& sceneName);
    static void RemoveGiftsFromContainers(const std::string& sceneName); // without waiting
    /// Takes the other things' records away; what lay in them stays.
    static void DeleteDraggableItems(const std::string& sceneName, bool trySaveGifts);
    static void SaveDeletedGiftFromContainers(const std::string& sceneName);
    static void SaveDeletedGiftFromContainers(const ContainerLists& lists);

    static bool IsWhole(engine::Node json) { return json["savableItems"]["list"].IsList(); }
    void Fields(engine::FieldVisitor& f);
};

class SavableItemsHelper {
public:
    /// Everything in a scene, however deep, that has a record: what lies about first.
    static std::vector<SavableItemData> GetCurrentSavableItemsDataFromScene(const std::string& sceneName);
    /// And everything with someone, or in a thing.
    static std::vector<SavableItemData> GetContents(const SavableStaticContainerData& record);
};

} // namespace VidorudIvode
