/*
 * Picks item templates for one scene by counting its allowed items by prefab name. The counts come
 * from the loaded items if the scene is active, otherwise from its saved records, with the shipped
 * scene data as the baseline and the fallback. The public getters choose or compare these counts,
 * and Draw turns the names into a random list without repeats.
 */
#include "game/shops/delivery/DeliveryItemsSO.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Scenes.h"
#include "game/core/CollectionExtensions.h"
#include "game/items/ItemDraggable.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemData.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SceneData.h"
#include "game/saving/SceneSavableItemsData.h"

#include <algorithm>
#include <ranges>

using namespace VidorudIvode;

namespace Delivery {

ItemDraggable* FindItemTemplate(const std::string& prefabName)
{
    const SavableItem* prefab = SavableItemLoader::FindPrefabObject(prefabName);
    return prefab ? prefab->Get<ItemDraggable>() : nullptr;
}

void DeliveryItemsSO::Fields(engine::FieldVisitor& f)
{
    f("itemsScene", itemsScene);
    f("allowedItemPrefabNames", allowedItemPrefabNames);
}

ItemTemplates DeliveryItemsSO::GetAvailableItems(int preferredCount) { return Draw(CurrentAmounts(), preferredCount); }

ItemTemplates DeliveryItemsSO::GetRandomItems(int count) { return Draw(ShippedAmounts(), count); }

ItemTemplates DeliveryItemsSO::GetMissingItems(int preferredCount)
{
    // A copy, because looking up an absent name inserts it with 0, which must not reach the cached
    // amounts. With 3 shipped and 1 present, 2 are missing; with 4 present the name is left out.
    // Draw reads just the names, so 2 missing still yield one template.
    Amounts current = CurrentAmounts();
    Amounts missing;
    for (const auto& [name, shipped] : ShippedAmounts())
        if (shipped > current[name])
            missing[name] = shipped - current[name];
    return Draw(missing, preferredCount);
}

ItemTemplates DeliveryItemsSO::GetCurrentSceneItems()
{
    ItemTemplates items;
    for (const auto& [name, amount] : CurrentAmounts())
        if (ItemDraggable* item = FindItemTemplate(name))
            items.insert(items.end(), static_cast<size_t>(amount), item);
    return items;
}

ItemTemplates DeliveryItemsSO::Draw(const Amounts& amounts, int count)
{
    const auto keys = std::views::keys(amounts);
    std::vector<std::string> names(keys.begin(), keys.end());
    CollectionExtensions::Shuffle(names);

    ItemTemplates drawn;
    // A name without a template takes up no place, so the next name gets its chance. Too few names
    // give a shorter list, and a count of 0 gives an empty one.
    for (const std::string& name : names)
        if (ItemDraggable* item = std::ssize(drawn) < count ? FindItemTemplate(name) : nullptr)
            drawn.emplace_back(item);
    return drawn;
}

bool DeliveryItemsSO::IsOfActiveScene() const { return engine::Scenes::Active().Name() == engine::NameOf(itemsScene); }

void DeliveryItemsSO::Count(const std::string& prefabName, Amounts& amounts) const
{
    if (std::ranges::find(allowedItemPrefabNames, prefabName) != allowedItemPrefabNames.end())
        ++amounts[prefabName];
}

DeliveryItemsSO::Amounts DeliveryItemsSO::CurrentAmounts()
{
    if (!IsOfActiveScene())
        return SavedAmounts();
    Amounts amounts;
    for (const engine::Ref<SavableItem>& item : SavableItemLoader::LoadedItems())
        if (item)
            Count(item->PrefabName(), amounts);
    return amounts;
}

/// Reads the scene's files once a visit. A scene without records counts as shipped.
const DeliveryItemsSO::Amounts& DeliveryItemsSO::SavedAmounts()
{
    // The cache belongs to the scene now active, not to itemsScene, so entering another scene
    // makes the next call read the records again.
    if (savedAmountsVisit == &engine::Scenes::Active())
        return savedAmounts;
    savedAmountsVisit = engine::Scenes::Active();

    const auto records =
        SavableItemsHelper::GetCurrentSavableItemsDataFromScene(std::string(engine::NameOf(itemsScene)));
    // Having no records at all differs from having records with no allowed item: the first copies
    // the shipped amounts, the second leaves the map empty, meaning that none are left.
    savedAmounts = records.empty() ? ShippedAmounts() : Amounts();
    for (const SavableItemData& record : records)
        Count(record.prefabName, savedAmounts);
    return savedAmounts;
}

const DeliveryItemsSO::Amounts& DeliveryItemsSO::ShippedAmounts()
{
    // The optional tells "not counted yet" from "counted, and none found", so an empty result is
    // not loaded again.
    if (filteredOriginalSceneItemsAmounts)
        return *filteredOriginalSceneItemsAmounts;
    Amounts& amounts = filteredOriginalSceneItemsAmounts.emplace();
    if (const auto shipped = SceneData::Load(std::string(engine::NameOf(itemsScene)))) {
        for (const SavableItemData& record : shipped->sceneDataObjects.list)
            Count(record.prefabName, amounts);
    } else {
        engine::LogError("Cannot find scene items -> sceneData is null or SavableItemsData is null");
        // Without scene data each allowed name counts once, so that there is still something to
        // draw from. This result is cached as well.
        for (const std::string& name : allowedItemPrefabNames)
            amounts[name] = 1;
    }
    return amounts;
}

} // namespace Delivery
