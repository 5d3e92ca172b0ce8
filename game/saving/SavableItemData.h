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

/// What is remembered of a fixed object.
struct SavableStaticItemData {
    std::string id;
    engine::Dictionary<std::string, std::string> componentsData; // JSON by the components' keys
    float version = 0;                                           // of the content that it is from

    SavableStaticItemData() = default;
    SavableStaticItemData(std::string id, const SavableComponents& components, float version);

    void SetComponentJSON(const std::string& key, std::string json) { componentsData[key] = std::move(json); }
    void ResetID(std::string_view name);

    static bool IsWhole(engine::Node json) { return !json["id"].Text().empty(); }
    void Fields(engine::FieldVisitor& f);
};

/// For each container of an object the ids of what lies in it, in the container's order.
using ContainerLists = SerializableList<SerializableList<std::string>>;

/// And of one that holds things.
struct SavableStaticContainerData : SavableStaticItemData {
    ContainerLists containersData;

    SavableStaticContainerData() = default;
    SavableStaticContainerData(SavableStaticItemData base, ContainerLists lists)
        : SavableStaticItemData(std::move(base)), containersData(std::move(lists))
    {
    }

    void Fields(engine::FieldVisitor& f);
};

/// And of a thing that can be carried, or a person: a file of its own, wherever it is.
struct SavableItemData : SavableStaticContainerData {
    static constexpr float MIN_DISTANCE_CHANGE = 0.1f;

    std::string prefabName;
    engine::Vec3 position; // in the world, or in what it lies in
    bool isInsideOtherObject = false;

    SavableItemData() = default;
    SavableItemData(SavableStaticContainerData base, std::string prefabName, engine::Vec3 position,
                    bool isInsideOtherObject);

    /// False when they are the same lists; else these are the record's now.
    bool UpdateContainerData(const ContainerLists& lists);
    /// Up to a tenth of a unit: nothing is written for less.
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
    /// An id tells as much.
    static bool IsAvatarID(std::string_view id) { return id.find(AVATAR_PREFAB_NAME) != id.npos; }
};

/// Where records lie, below "Data". Those of a scene's fixed objects are in a folder named after it.
namespace SaveFolders {
inline constexpr std::string_view DRAGGABLE_ITEMS = "DraggableItems"; // of all scenes
inline constexpr std::string_view REMOVED_DRAGGABLE_ITEMS = "RemovedDraggableItems";
inline constexpr std::string_view AVATARS_SLOTS_DATA = "Avatars Slots Data";
inline constexpr std::string_view ITEMS_BAR_DATA = "ItemsBarData";
} // namespace SaveFolders

} // namespace VidorudIvode
