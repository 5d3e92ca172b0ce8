/*
 * Applies a mask mode to items while they are in a container's chain, and shows the optional mask
 * object while the container has items. The subscriptions last from SwitchedOn to SwitchedOff.
 * Both handlers set the mode on the reported item and those connected to it, then refresh the mask
 * object.
 */
#include "game/placement/addons/MaskOnPlacementController.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/skeleton/Skeleton.h"
#include "game/items/ItemBase.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/placement/containers/ItemsContainer.h"

using engine::Ref;

namespace VidorudIvode {

namespace {

void SetMaskMode(ItemBase& item, engine::MaskMode mode)
{
    for (const ItemBase* connected : item.GetAllConnectedItemsHashSet()) {
        const ItemSpriteRenderersOriginal* visuals = connected->GetItemSpriteRenderers();
        if (!visuals)
            continue;
        // An item shown through its skeleton takes the mode there, and its sprite renderers are
        // left alone.
        if (!visuals->UseSkeletonAsAnimationIcon()) {
            for (const Ref<engine::SpriteRenderer>& renderer : visuals->SpriteRenderers())
                if (renderer)
                    renderer->SetMaskMode(mode);
        } else if (engine::Skeleton* skeleton = visuals->SkeletonAnimation()) {
            skeleton->SetMaskMode(mode);
        }
    }
}

} // namespace

void MaskOnPlacementController::Fields(engine::FieldVisitor& f)
{
    f("maskInteractionType", maskInteractionType);
    f("container", container);
    f("maskObject", maskObject);
}

void MaskOnPlacementController::SwitchedOn()
{
    container->OnItemPlacedToChain.Add(this, &MaskOnPlacementController::OnItemPlaced);
    container->OnItemRemovedFromChain.Add(this, &MaskOnPlacementController::OnItemRemoved);
    // The contents may have changed while the component was off, so the mask object is brought up
    // to date. Items already inside are not given the mode here.
    UpdateMaskObject();
}

void MaskOnPlacementController::SwitchedOff()
{
    // The reference may be empty by the time this runs, and then there is nothing to unsubscribe
    // from.
    if (!container)
        return;
    container->OnItemPlacedToChain.RemoveAll(this);
    container->OnItemRemovedFromChain.RemoveAll(this);
}

void MaskOnPlacementController::OnItemPlaced(ItemBase& item)
{
    // An item that has already left the chain must not be masked, as its removal event may have
    // passed.
    if (container->HoldsInChain(item))
        SetMaskMode(item, maskInteractionType);
    UpdateMaskObject();
}

void MaskOnPlacementController::OnItemRemoved(ItemBase& item)
{
    // No earlier mode is remembered, so the item goes to None whatever it had before.
    SetMaskMode(item, engine::MaskMode::None);
    UpdateMaskObject();
}

void MaskOnPlacementController::UpdateMaskObject()
{
    if (maskObject)
        maskObject->SetActive(container->HasItemsInside());
}

} // namespace VidorudIvode
