#pragma once

#include "engine/core/Vec.h"
#include "engine/reflection/Dictionary.h"
#include "game/core/names/AvatarEnums.h"
#include "game/core/records/DataManagerBase.h"
#include "game/saving/Forward.h"

#include <string>
#include <string_view>
#include <vector>

namespace VidorudIvode {

/// The saved record of a fixed object.
struct SavableStaticItemData {
    std::string id;
    engine::Dictionary<std::string, std::string> componentsData; // JSON by component key
    float version = 0;                                           // of the content that it came from

    SavableStaticItemData() = default;
    SavableStaticItemData(std::string id, const SavableComponents& components, float version);

    void SetComponentJSON(const std::string& key, std::string json) { componentsData[key] = std::move(json); }
    void ResetID(std::string_view name);

    static bool IsWhole(engine::Node json) { return !json["id"].Text().empty(); }
    void Fields(engine::FieldVisitor& f);
};

/// For each of an object's containers, the ids of its items in order.
using ContainerLists = SerializableList<SerializableList<std::string>>;

/// The saved record of a fixed object with containers.
struct SavableStaticContainerData : SavableStaticItemData {
    ContainerLists containersData;

    SavableStaticContainerData() = default;
    SavableStaticContainerData(SavableStaticItemData base, ContainerLists lists)
        : SavableStaticItemData(std::move(base)), containersData(std::move(lists))
    {
    }

    void Fields(engine::FieldVisitor& f);
};

/// The saved record of a portable item or an avatar. Each has its own file, independent of the scene.
struct SavableItemData : SavableStaticContainerData {
    static constexpr float MIN_DISTANCE_CHANGE = 0.1f;

    std::string prefabName;
    engine::Vec3 position; // in world space, or local to its container
    bool isInsideOtherObject = false;

    SavableItemData() = default;
    SavableItemData(SavableStaticContainerData base, std::string prefabName, engine::Vec3 position,
                    bool isInsideOtherObject);

    /// Replaces the container lists. Returns false if they were already equal.
    bool UpdateContainerData(const ContainerLists& lists);
    /// Positions within MIN_DISTANCE_CHANGE count as equal, so tiny moves cause no write.
    bool IsEqual(const SavableItemData& other) const;

    void Fields(engine::FieldVisitor& f);
};

class PrefabNameExtensions {
public:
    static constexpr std::string_view AVATAR_PREFAB_NAME = "Avatar";
    static constexpr std::string_view AVATAR_TODDLER_NAME = "Avatar_Toddler";

    static bool IsAvatarPrefab(std::string_view name)
    {
        return name == AVATAR_PREFAB_NAME || name == AVATAR_TODDLER_NAME;
    }
    static std::string_view GetPrefabNameForAgeCategory(AvatarAgeCategory age)
    {
        return age == AvatarAgeCategory::Adult ? AVATAR_PREFAB_NAME : AVATAR_TODDLER_NAME;
    }
    /// Avatar ids contain the prefab name.
    static bool IsAvatarID(std::string_view id) { return id.find(AVATAR_PREFAB_NAME) != id.npos; }
};

/// Record folders below "Data". A scene's fixed objects are stored in a folder named after the scene.
namespace SaveFolders {
inline constexpr std::string_view DRAGGABLE_ITEMS = "DraggableItems"; // shared by all scenes
inline constexpr std::string_view REMOVED_DRAGGABLE_ITEMS = "RemovedDraggableItems";
inline constexpr std::string_view AVATARS_SLOTS_DATA = "Avatars Slots Data";
inline constexpr std::string_view ITEMS_BAR_DATA = "ItemsBarData";
} // namespace SaveFolders

} // namespace VidorudIvode
