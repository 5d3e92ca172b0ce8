#pragma once

#include "engine/core/Ref.h"
#include "engine/time/Routine.h"
#include "game/home/Forward.h"

#include <string>
#include <string_view>
#include <vector>

namespace VidorudIvode {
class SavableStaticContainer;
class SavableStaticItem;
struct SavableStaticContainerData;
struct SavableStaticItemData;
} // namespace VidorudIvode

namespace VidorudIvode::HomeCustomization {

/// Restores the furniture of a home: what the scene file lacks is recreated from its template. A record
/// that cannot be used is skipped with a warning. Await WaitForDecor before any load.
class HomeAreaItemLoader {
public:
    static constexpr const char* ITEMS_PATH = "Assets/Prefabs/Item/HomeAreaItems/Draggable/";
    static constexpr const char* PREFAB_EXTENSION = ".prefab";

    static engine::Routine WaitForDecor();

    /// Hides the scene's home items that have no record. Recreated ones are registered for saving.
    static void LoadHomeAreaStaticItems(const std::vector<SavableStaticItemData>& records,
                                        std::vector<engine::Ref<SavableStaticItem>> staticItems);
    /// Recreates a container with its contents; the caller registers it for saving.
    static SavableStaticContainer* LoadHomeAreaSavableStaticItemContainer(const SavableStaticContainerData& record);

    /// The template's path in the Decor bundle, for the `prefabPath` of a record.
    static std::string GetFullPath(std::string_view storedPath);

private:
    static void LoadHomeAreaSavableStaticItem(const SavableStaticItemData& record);
    static ItemHomeArea* LoadHomeAreaItem(const SavableStaticItemData& record);
};

} // namespace VidorudIvode::HomeCustomization
