/*
 * Holds the references of one planting spot and switches its look. A planted spot shows the dirt
 * pile and an empty one shows the hole; the sorting order of the planted item depends on its
 * stage.
 */
#include "game/locations/garden/PlantSpotData.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/render/SortingGroup.h"
#include "engine/render/SpriteRenderer.h"
#include "game/placement/PlacementBase.h"

namespace VidorudIvode {

namespace {

// Below the default order of 2 for later stages, so a seed sorts behind them.
constexpr int SEED_PLANTED_ORDER = -1;

void Show(const engine::Ref<engine::SpriteRenderer>& renderer, bool shown)
{
    if (renderer)
        renderer->SetEnabled(shown);
}

} // namespace

void PlantSpotData::Fields(engine::FieldVisitor& f)
{
    f("ID", ID);
    f("FlowerPlacement", FlowerPlacement);
    f("FlowerRenderGroup", FlowerRenderGroup);
    f("HoleRenderer", HoleRenderer);
    f("DirtPileRenderer", DirtPileRenderer);
    f("FlowerSortingOrder", FlowerSortingOrder);
    f.Shown("FlowerSeedType", FlowerSeedType);
}

// The placement must be set and have a container before the garden's Created runs, as that calls
// this for each spot.
ItemsContainer& PlantSpotData::Container() const { return *FlowerPlacement->GetItemsContainer(); }

void PlantSpotData::ShowPlanted(FlowerGrowthStage stage) const
{
    // Both checks come before the first change, so a spot with a missing part keeps its look. The
    // dirt pile may be absent, since Show ignores null.
    if (!FlowerRenderGroup)
        return engine::LogError("Spot {} sorting group is missing", ID);
    if (!HoleRenderer)
        return engine::LogError("Spot {} hole renderer is missing", ID);
    Show(HoleRenderer, false);
    Show(DirtPileRenderer, true);
    FlowerRenderGroup->SetOrder(stage == FlowerGrowthStage::Seed ? SEED_PLANTED_ORDER : FlowerSortingOrder);
}

void PlantSpotData::ShowEmpty() const
{
    // The sorting order is left alone, because the next ShowPlanted sets it again.
    Show(HoleRenderer, true);
    Show(DirtPileRenderer, false);
}

} // namespace VidorudIvode
