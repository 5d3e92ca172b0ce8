/*
 * Hands out garments that are copies of one generic template, dressed as a random catalogue item.
 * SpawnItem picks, copies and dresses in one go. A caller that makes the copy itself calls
 * GetRandomPrefab, which remembers its pick in lastSelectedItemSO, and then InitializeStylingItem.
 * Those two calls belong together, as another GetRandomPrefab replaces the pick.
 */
#include "game/people/clothes/ClickActionSpawnStylingItem.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/people/clothes/StylingItemController.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"

namespace VidorudIvode {

namespace {

void Dress(ItemDraggable& garment, const ItemBaseSO& entry)
{
    // A template without the controller still yields a garment, but it keeps the template's look.
    if (StylingItemController* controller = garment.GetItemSpriteRenderers()->GetStylingItemController())
        controller->ReplaceItem(entry);
    else
        engine::LogWarning("Spawned item {} does not have StylingItemController component!", garment.Name());
}

} // namespace

void ClickActionSpawnStylingItem::Fields(engine::FieldVisitor& f)
{
    ClickActionSpawn::Fields(f);
    f("stylingItemPrefab", stylingItemPrefab);
    f("itemSOs", itemSOs);
}

void ClickActionSpawnStylingItem::Report(std::string_view problem) const
{
    engine::LogError("{} -> ClickActionSpawnStylingItem{}", ParentName(), problem);
}

void ClickActionSpawnStylingItem::Validate()
{
    if (!stylingItemPrefab)
        Report(" stylingItemPrefab is not assigned!");
    for (const engine::Ref<ItemBaseSO>& entry : itemSOs)
        if (!entry)
            Report(" component item SO list has null value!");
    // A template may have an empty list, since its copies can bring their own.
    if (itemSOs.empty() && !GetObject().IsTemplate())
        Report(" item SO list is empty!");
    CheckSpawnAreas();
}

ItemDraggable* ClickActionSpawnStylingItem::GetRandomPrefab()
{
    // The pick is also null when a null entry is drawn from the list; InitializeStylingItem then
    // logs an error and leaves the garment undressed.
    lastSelectedItemSO = itemSOs.empty() ? nullptr : engine::Random::Pick(itemSOs).Get();
    return stylingItemPrefab.Get();
}

void ClickActionSpawnStylingItem::InitializeStylingItem(ItemDraggable& spawned) const
{
    if (!lastSelectedItemSO)
        return engine::LogError("No ItemSO selected. Call GetRandomPrefab() first!");
    Dress(spawned, *lastSelectedItemSO);
}

void ClickActionSpawnStylingItem::SpawnItem()
{
    if (!stylingItemPrefab)
        return Report(": stylingItemPrefab is not assigned!");
    if (itemSOs.empty())
        return Report(": itemSOs list is empty!");
    // The pick stays local, so a click does not disturb a pending GetRandomPrefab. It is tested
    // before Instantiate, so that a null entry leaves no undressed copy in the room.
    const ItemBaseSO* entry = engine::Random::Pick(itemSOs).Get();
    if (!entry)
        return Report(": ItemSO is null!");
    if (ItemDraggable* garment = Instantiate(*stylingItemPrefab)) {
        Dress(*garment, *entry);
        AddSpawned(*garment);
    }
}

} // namespace VidorudIvode
