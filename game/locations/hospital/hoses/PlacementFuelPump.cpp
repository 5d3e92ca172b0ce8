/*
 * Takes a pump item while the flap is in state 1, then keeps the flap locked and the charging
 * sounds going until the item leaves. The container drives it: its placed and removed events lead
 * to StartCharging and StopCharging, which both use SetCharging so that the lock, the pump's own
 * state and the flag change together.
 */
#include "game/locations/hospital/hoses/PlacementFuelPump.h"

#include "engine/reflection/Fields.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Tween.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemBase.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/locations/hospital/hoses/ActionFuelPumpPlacement.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/SoundManager.h"

#include <cmath>

using engine::Tween;
using engine::Vec2;
using SoundSystem::AudioClipName;
using SoundSystem::SoundManager;

namespace VidorudIvode {

void PlacementFuelPump::Fields(engine::FieldVisitor& f)
{
    PlacementSpecificSpotWithDirection::Fields(f);
    f("clickActionStateChanger", clickActionStateChanger);
    f("chargingStart", chargingStart);
    f("chargingLoop", chargingLoop);
    f("chargingEnd", chargingEnd);
    f.Shown("charging", charging);
}

void PlacementFuelPump::Started()
{
    ItemsContainer* container = GetItemsContainer();
    if (!container)
        return;
    container->OnItemPlaced.Add(this, &PlacementFuelPump::StartCharging);
    container->OnItemRemoved.Add(this, &PlacementFuelPump::StopCharging);
    // An item placed before the handlers were added would otherwise never start charging.
    if (container->HasItemsInside())
        StartCharging(*container->GetItems().front());
}

bool PlacementFuelPump::CanInteractWith(ItemBase& item) const
{
    return PlacementSpecificSpotWithDirection::CanInteractWith(item) &&
           item.HasActionOfType<ActionFuelPumpPlacement>() && clickActionStateChanger->CurrentState() == 1;
}

Vec2 PlacementFuelPump::GetPlacePos(ItemBase& item) const
{
    const auto* pump = item.GetActionOfType<ActionFuelPumpPlacement>();
    // The sign of the offset is dropped, so the item is set below this transform either way: at y
    // 2, an offset of 0.4 or -0.4 gives 1.6.
    const float drop = std::abs(RestingOffset(item, pump ? pump->PlaceSpot() : nullptr).y);
    return GetTransform().Position().XY() - Vec2{0, drop};
}

void PlacementFuelPump::SetCharging(ItemBase& item, bool on)
{
    clickActionStateChanger->BlockInteraction = on;
    if (const auto* pump = item.GetActionOfType<ActionFuelPumpPlacement>())
        pump->SetChargingState(on);
    charging = on;
    // Without this, a pump removed during the start clip would have its loop begin after
    // StopCharging had already stopped it.
    Tween::Cancel(loopTweenId);
}

void PlacementFuelPump::StartCharging(ItemBase& item)
{
    SetCharging(item, true);
    SoundManager* sounds = SoundManager::Instance();
    // Without a start clip the loop is not scheduled either.
    if (!sounds || chargingStart == AudioClipName::None)
        return;
    const engine::SoundSource* source = sounds->PlaySoundSpatial(chargingStart, GetObject())->AudioSource();
    // A missing source or clip counts as length 0, so the loop then has no clip to wait for.
    const float length = source && source->Clip() ? source->Clip()->Length() : 0;
    loopTweenId = Tween::Call(*this, length, [this] { loop.Start(chargingLoop, *this); });
}

void PlacementFuelPump::StopCharging(ItemBase& item)
{
    SetCharging(item, false);
    loop.Stop();
    if (SoundManager* sounds = SoundManager::Instance(); sounds && chargingEnd != AudioClipName::None)
        sounds->PlaySound(chargingEnd);
}

} // namespace VidorudIvode
