/*
 * Connects a draggable item's sprites to the light receiver. Started registers the lit colors the
 * item already has, and the OnNewSpriteRendererAdded event brings in renderers added later, after
 * making them lit. Both routes end in AddNewLitColor, so its opt-out check covers them alike.
 */
#include "game/items/looks/LightReceiverDraggable.h"

#include "engine/reflection/Fields.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/lights/LightsUtility.h"
#include "game/lights/LitColorBase.h"

#include <algorithm>

using engine::Ref;
using engine::SpriteRenderer;
using VidorudIvode::AutoSerializerItems;

namespace LightsSystem {

void LightReceiverDraggable::Fields(engine::FieldVisitor& f)
{
    LightReceiver::Fields(f);
    f("spriteRenderers", spriteRenderers);
    f("selfItem", selfItem);
}

void LightReceiverDraggable::Validate()
{
    if (!spriteRenderers)
        spriteRenderers = Get<VidorudIvode::ItemSpriteRenderersOriginal>();
    if (!selfItem)
        selfItem = Get<VidorudIvode::ItemDraggable>();
}

void LightReceiverDraggable::SwitchedOn()
{
    if (spriteRenderers)
        spriteRenderers->OnNewSpriteRendererAdded.Add(this, &LightReceiverDraggable::AddNewSpriteRenderer);
}

// Mirrors SwitchedOn, so that switching the component off and on again does not leave two
// subscriptions.
void LightReceiverDraggable::SwitchedOff()
{
    if (spriteRenderers)
        spriteRenderers->OnNewSpriteRendererAdded.Remove(this, &LightReceiverDraggable::AddNewSpriteRenderer);
}

void LightReceiverDraggable::Started()
{
    ReduceForSize();
    for (const Ref<LitColorBase>& lit : AutoSerializerItems::GetAllComponents<LitColorBase>(GetObject()))
        AddNewLitColor(*lit);
}

void LightReceiverDraggable::ReduceForSize()
{
    const auto* bounds = selfItem ? selfItem->GetBoundsCollider() : nullptr;
    const float across = bounds ? bounds->GetSize(false).Length() : 0;
    // A diagonal of 10 gives 1 - 10 / 25 = 0.6, and one of 30 is capped to give 0. At 8 or below,
    // or without bounds, the multiplier keeps its value, so it drops to about 0.68 just past the
    // threshold.
    if (across > REDUCED_DYNAMIC_LIGHTS_SIZE_THRESHOLD)
        dynamicLightMultiplier = 1 - std::min(across / DYNAMIC_LIGHTS_MAX_SIZE, 1.0f);
}

void LightReceiverDraggable::AddNewSpriteRenderer(SpriteRenderer& renderer)
{
    AddNewLitColor(LightsUtility::SetupLitSpriteRenderer(renderer.GetObject()));
}

void LightReceiverDraggable::AddNewLitColor(LitColorBase& lit)
{
    if (!lit.DontAutoAddToDraggableReceiver())
        LightReceiver::AddNewLitColor(lit);
}

engine::Vec2 LightReceiverDraggable::GetItemCenter() const
{
    // The center of the bounds is preferred; without an item or its collider the base class
    // decides.
    const auto* bounds = selfItem ? selfItem->GetBoundsCollider() : nullptr;
    return bounds ? bounds->GetCenterPos() : LightReceiver::GetItemCenter();
}

} // namespace LightsSystem
