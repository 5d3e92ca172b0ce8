/*
 * Carries water from a watering can to a seed or plant in the garden. The can's CanInteractWith
 * looks for a receiver on the touched item and starts the can's own action, Perform passes on to
 * the receiver's StartAction, and that raises WateringPotReceived with the record of the spot. A
 * receiver takes water only between InjectSpotData and Reset and, if it has a plant stage, only
 * once the growing clip of that stage has ended.
 */
#include "game/locations/garden/WateringActions.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/items/ItemBase.h"

namespace VidorudIvode {

void ActionGardenPlantStage::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("GrowthStage", growthStage);
    f("skeletonAnimation", skeletonAnimation);
    f("growingAnimation", growingAnimation);
    f("idleAnimation", idleAnimation);
    f.Getter("CanGrow", this, &ActionGardenPlantStage::CanGrow);
}

void ActionGardenPlantStage::Started()
{
    if (const auto growing = skeletonAnimation->GetTracks().Play(0, growingAnimation))
        growing->OnCompleted.Add(this, [this](engine::TrackEntry&) { OnGrown(); });
}

void ActionGardenPlantStage::OnGrown()
{
    playingGrowingAnimation = false;
    if (!idleAnimation.empty())
        skeletonAnimation->GetTracks().Play(0, idleAnimation, true);
}

// ActionWateringPotReceive

void ActionWateringPotReceive::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("actionGardenPlantStage", actionGardenPlantStage);
    f("WateringPotReceived", WateringPotReceived);
}

void ActionWateringPotReceive::InjectSpotData(PlantSpotData* spotData)
{
    plantSpotData = spotData;
    initialized = true;
}

void ActionWateringPotReceive::Reset()
{
    plantSpotData = nullptr;
    initialized = false;
}

bool ActionWateringPotReceive::CanReceiveWater() const
{
    // Without a stage, being bound to a spot is enough; with one, its growing clip must have ended
    // too.
    return initialized && (!actionGardenPlantStage || actionGardenPlantStage->CanGrow());
}

bool ActionWateringPotReceive::CanInteractWith(ItemBase& item) const
{
    return initialized && item.HasActionOfType<ActionWateringPotProvideAfterTime>();
}

void ActionWateringPotReceive::StartAction(ItemBase&)
{
    // Tested again, because the can asked before its delay and the receiver may have been reset
    // since then.
    if (!CanReceiveWater())
        return;
    if (plantSpotData)
        WateringPotReceived(*plantSpotData);
    else
        engine::LogError("Initialized, but plantSpotData is null");
}

// ActionWateringPotProvideAfterTime

bool ActionWateringPotProvideAfterTime::CanInteractWith(ItemBase& item) const
{
    const auto* receiver = item.GetActionOfType<ActionWateringPotReceive>();
    if (!selfItem->CurrentStateController || !receiver || !receiver->CanReceiveWater())
        return false;
    // The test is const and starting an action is not, hence the cast.
    const_cast<ActionWateringPotProvideAfterTime*>(this)->StartAction(item);
    return true;
}

void ActionWateringPotProvideAfterTime::Perform(ItemBase& plant)
{
    // Relies on CanInteractWith having found a receiver on this item before the action was
    // started.
    plant.GetActionOfType<ActionWateringPotReceive>()->StartAction(*selfItem);
}

} // namespace VidorudIvode
