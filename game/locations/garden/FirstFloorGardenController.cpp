/*
 * Grows flowers in the spots of a garden bed, driven by events. An item that lands in a spot is
 * prepared for its stage, and its watering receiver is tied to the spot. Watering creates the next
 * stage from a prefab and destroys the old item; the new one is prepared in turn when it lands.
 * The spot, not the item, remembers the kind of seed through all stages, and this kind is what
 * gets saved.
 */
#include "game/locations/garden/FirstFloorGardenController.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/skeleton/Skeleton.h"
#include "game/core/records/DataManagerBase.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/locations/garden/GardenControllerExtentions.h"
#include "game/locations/garden/SeedActions.h"
#include "game/locations/garden/WateringActions.h"
#include "game/placement/containers/Contents.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

namespace VidorudIvode {

void FirstFloorGardenController::Fields(engine::FieldVisitor& f)
{
    f("plantSpotData", plantSpotData);
    f("sproutPrefab", sproutPrefab);
    f("grownSproutPrefab", grownSproutPrefab);
    f("flowerDataSO", flowerDataSO);
}

void FirstFloorGardenController::Created()
{
    for (PlantSpotData& spot : plantSpotData) {
        spot.Container().OnItemPlaced.Add(this, [this, &spot](ItemBase& item) { OnItemLanded(spot, item); });
        spot.Container().OnItemRemoved.Add(this, [&spot](ItemBase& item) { OnItemLeft(spot, item); });
        // Spots start without a pile; ShowPlanted turns it on when an item lands.
        if (spot.DirtPileRenderer)
            spot.DirtPileRenderer->SetEnabled(false);
    }
}

// Planting

void FirstFloorGardenController::OnItemLanded(PlantSpotData& spot, ItemBase& item)
{
    // Also the stage used for an item that has neither garden action.
    FlowerGrowthStage stage = FlowerGrowthStage::Seed;
    if (auto* seed = item.GetActionOfType<ActionGardenSeed>()) {
        BurySeed(spot, *seed);
    } else if (auto* plant = item.GetActionOfType<ActionGardenPlantStage>()) {
        stage = plant->GrowthStage();
        if (stage != FlowerGrowthStage::Flower)
            SetUpSprout(spot, *plant);
    }

    if (auto* receiver = item.GetActionOfType<ActionWateringPotReceive>()) {
        // The spot keeps the receiver so that GrowFlower can unsubscribe from it, and the receiver
        // gets the spot because OnWatered must know which one was watered.
        spot.ActionWateringPotReceive = receiver;
        receiver->InjectSpotData(&spot);
        receiver->WateringPotReceived.Add(this, &FirstFloorGardenController::OnWatered);
    }
    spot.ShowPlanted(stage);
    // A landing can change the saved kind of seed. Leaving keeps it, so OnItemLeft does not mark
    // the record as modified.
    state = ComponentState::Modified;
}

void FirstFloorGardenController::BurySeed(PlantSpotData& spot, ActionGardenSeed& seed)
{
    ItemBase& item = *seed.SelfItem();
    // Copied because the seed item is destroyed at its first watering, while the sprout's skin and
    // the final flower are both looked up by this kind later.
    spot.FlowerSeedType = seed.SeedType();
    item.AddDisableState(ItemDisableType::DisableClicks, *this);
    seed.DisableStacking();
    // Only the drawing is turned off. The item itself stays in the container, where OnWatered
    // looks for it.
    for (const auto& renderer : item.GetItemSpriteRenderers()->SpriteRenderers())
        renderer->SetEnabled(false);
    GardenControllerExtentions::SendPlantedEvent();
}

void FirstFloorGardenController::SetUpSprout(const PlantSpotData& spot, ActionGardenPlantStage& sprout)
{
    // Sprouts of all kinds share a prefab and differ by skin: a spot with Pink gives A_5401_pink.
    // A restored sprout depends on the spot's saved kind, so that kind must be set before the
    // sprout lands.
    if (const std::string_view skin = SproutSkinOf(spot.FlowerSeedType); !skin.empty())
        sprout.SkeletonAnimation()->SetSkin(skin);
    else
        engine::LogError("Flower type of {} not found", engine::NameOf(spot.FlowerSeedType));
    sprout.SelfItem()->AddDisableState(ItemDisableType::DisableClicks, *this);
}

// Growing

void FirstFloorGardenController::OnWatered(PlantSpotData& spot)
{
    ItemBase* watered = FirstItemIn(spot.Container());
    if (!watered)
        return;
    // A seed is told by its own action and has no stage action, so it is checked first. It becomes
    // a sprout, a sprout becomes a grown sprout, and a grown sprout becomes the flower.
    if (watered->HasActionOfType<ActionGardenSeed>()) {
        GrowSprout(*sproutPrefab, *watered);
    } else if (const auto* plant = watered->GetActionOfType<ActionGardenPlantStage>()) {
        if (plant->GrowthStage() == FlowerGrowthStage::Sprout)
            GrowSprout(*grownSproutPrefab, *watered);
        else if (plant->GrowthStage() == FlowerGrowthStage::GrownSprout)
            GrowFlower(spot, *watered);
        else
            engine::LogError("Incorrect Growth Stage");
    }
    // Comes last because the new item takes its parameters from this one.
    watered->DestroyItem(true, true);
}

void FirstFloorGardenController::GrowSprout(const ItemDraggable& prefab, ItemBase& watered)
{
    ItemDraggable::InstantiateAndInheritParams(prefab, watered).AddDisableState(ItemDisableType::DisableClicks, *this);
}

void FirstFloorGardenController::GrowFlower(PlantSpotData& spot, ItemBase& watered)
{
    const ItemDraggable* flower = flowerDataSO->TryGetFlowerDraggable(spot.FlowerSeedType);
    if (!flower)
        return;
    ItemDraggable::InstantiateAndInheritParams(*flower, watered);
    // The flower is the last stage, so the bed stops listening to the receiver that the spot
    // holds. Handlers are removed by their owner, this bed.
    spot.ActionWateringPotReceive->WateringPotReceived.RemoveAll(this);
    GardenControllerExtentions::SendGrownEvent();
}

void FirstFloorGardenController::OnItemLeft(const PlantSpotData& spot, ItemBase& item)
{
    const auto* plant = item.GetActionOfType<ActionGardenPlantStage>();
    if (!plant)
        return;
    // Earlier stages also leave the spot when they are replaced, so only a flower that leaves
    // uncovers the hole and counts as picked.
    if (plant->GrowthStage() == FlowerGrowthStage::Flower) {
        spot.ShowEmpty();
        GardenControllerExtentions::SendPickedEvent();
    } else if (auto* receiver = item.GetActionOfType<ActionWateringPotReceive>();
               receiver && plant->GrowthStage() == FlowerGrowthStage::GrownSprout) {
        receiver->Reset();
    }
}

// The record

void FirstFloorGardenController::Restore(const GardenRecord& record)
{
    // Spots are matched by ID, not by position, so their order may change between saves. A saved
    // ID without a spot is ignored, and a spot without a saved entry keeps its kind.
    for (const SpotRecord& saved : record.spots.list)
        if (const auto spot = std::ranges::find(plantSpotData, saved.id, &PlantSpotData::ID);
            spot != plantSpotData.end())
            spot->FlowerSeedType = saved.seedType;
}

GardenRecord FirstFloorGardenController::State() const
{
    GardenRecord record;
    // Every spot is written, including those where nothing was planted, whose kind is None.
    for (const PlantSpotData& spot : plantSpotData)
        record.spots.list.push_back({spot.ID, spot.FlowerSeedType});
    return record;
}

} // namespace VidorudIvode
