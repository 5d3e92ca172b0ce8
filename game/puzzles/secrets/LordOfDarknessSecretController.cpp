/*
 * Holds an item in a hiding place and ties its clicks to the day cycle. While the component is
 * switched on it listens to the placement and to the global cycle: a placed item gets the current
 * cycle at once, and later changes pass through the same FollowDayCycle. The states put on the
 * item are registered under this object, so its removal can lift them together.
 */
#include "game/puzzles/secrets/LordOfDarknessSecretController.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Object.h"
#include "game/items/ItemBase.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/lights/DayCycleFade.h"
#include "game/placement/containers/Contents.h"
#include "game/placement/containers/ItemsContainer.h"

using engine::Ref;

namespace VidorudIvode {

using LightsSystem::DayCycle;
using LightsSystem::GlobalLightsData;

void LordOfDarknessSecretController::Fields(engine::FieldVisitor& f) { f("secretPlacement", secretPlacement); }

void LordOfDarknessSecretController::SwitchedOn()
{
    secretPlacement->OnItemPlaced.Add(this, &LordOfDarknessSecretController::OnItemPlaced);
    secretPlacement->OnItemRemoved.Add(this, &LordOfDarknessSecretController::OnItemRemoved);
    GlobalLightsData::OnDayCycleChanged().Add(this, &LordOfDarknessSecretController::OnDayCycleChanged);
}

void LordOfDarknessSecretController::SwitchedOff()
{
    // The global event does not depend on the placement, so it is released before the early return
    // for a placement that is gone.
    GlobalLightsData::OnDayCycleChanged().RemoveAll(this);
    if (!secretPlacement)
        return;
    secretPlacement->OnItemPlaced.RemoveAll(this);
    secretPlacement->OnItemRemoved.RemoveAll(this);
}

void LordOfDarknessSecretController::OnItemPlaced(ItemBase& item)
{
    FollowDayCycle(item, GlobalLightsData::GetDayCycle());
    // This state stays on by day and by night; only DisableClicks comes and goes with the cycle.
    item.AddDisableState(ItemDisableType::DisableInteractions, GetObject());
    SetHidden(item, true);
}

void LordOfDarknessSecretController::OnItemRemoved(ItemBase& item)
{
    item.RemoveDisableState(GetObject());
    SetHidden(item, false);
}

void LordOfDarknessSecretController::OnDayCycleChanged(DayCycle dayCycle)
{
    // An empty hiding place turns its whole object off at the next change of the cycle.
    if (ItemBase* item = FirstItemIn(*secretPlacement))
        FollowDayCycle(*item, dayCycle);
    else
        GetObject().SetActive(false);
}

void LordOfDarknessSecretController::FollowDayCycle(ItemBase& item, DayCycle dayCycle)
{
    if (dayCycle == DayCycle::Day)
        item.AddDisableState(ItemDisableType::DisableClicks, GetObject());
    else
        item.RemoveDisableState(ItemDisableType::DisableClicks, GetObject());
}

void LordOfDarknessSecretController::SetHidden(const ItemBase& item, bool hidden)
{
    // Hiding skips renderers with a DayCycleFade, but showing covers them too: of three with one
    // fading, two are switched off and later all three switched on.
    if (const auto* renderers = item.GetItemSpriteRenderers())
        for (const Ref<engine::SpriteRenderer>& renderer : renderers->SpriteRenderers())
            if (renderer && !(hidden && renderer->Get<LightsSystem::DayCycleFade>()))
                renderer->GetObject().SetActive(!hidden);
}

} // namespace VidorudIvode
