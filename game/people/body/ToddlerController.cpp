#include "game/people/body/ToddlerController.h"

#include "engine/reflection/Fields.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/OrderController.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/bar/AvatarSelectionManager.h"
#include "game/people/bar/AvatarsDataController.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemsManager.h"

namespace VidorudIvode {

void ToddlerController::Fields(engine::FieldVisitor& f)
{
    f("itemDraggable", itemDraggable);
    f("flipOnDragController", flipOnDragController);
    f("flipThreshold", flipThreshold);
    f("animationController", animationController);
    f("beingHeldAnimation", beingHeldAnimation);
}

void ToddlerController::Validate()
{
    AutoSerializerItems::Fill(*this, itemDraggable, flipOnDragController, animationController);
}

void ToddlerController::Created() { flipOnDragController->OverrideFlipTreshold(flipThreshold); }

void ToddlerController::Started()
{
    itemDraggable->GetDragController()->OnDraggingStarted.Add(this, &ToddlerController::OnDragStart);
    itemDraggable->GetOrderController()->OnCurrentContainerChanged.Add(this, [this](ItemsContainer* container) {
        if (!container) // also when it is put down without a finger
            StopBeingHeld();
    });
    SavableItemsManager::OnItemsLoaded().Subscribe(this, &ToddlerController::TryPlayBeingHeld);
    itemDraggable->OnItemPlaced.Add(this, [this](PlacementReactionData&) { OnPlaced(); });
}

void ToddlerController::OnDragStart()
{
    StopBeingHeld();
    if (auto* bar = AvatarSelectionManager::Instance())
        bar->TryRemoveToddlerDataFromAvatarSelection(*itemDraggable);
}

void ToddlerController::StopBeingHeld()
{
    // Only the held pose: the idle of worn footwear stays.
    if (beingHeldAnimation && animationController->IsAnimationActive(*beingHeldAnimation)) {
        animationController->UnsetCustomIdleAnimation();
        animationController->PlayIdleAnimation(false);
    }
}

/// A toddler whose carrier lands in the bar is recorded with the carrier.
void ToddlerController::OnPlaced()
{
    const ItemsContainer* container = itemDraggable->GetParentContainer();
    const ItemBase* holder = container ? container->SelfItem() : nullptr;
    if (holder && holder->IsAvatar() && AvatarsDataController::IsAvatarInsideAvatarSelection(holder->InstanceID()))
        AvatarSelectionManager::Instance()->TryAddToddlerData(*itemDraggable);
}

void ToddlerController::TryPlayBeingHeld()
{
    const ItemsContainer* container = itemDraggable->GetParentContainer();
    if (beingHeldAnimation && container && container->SelfItem() && container->SelfItem()->IsAvatar())
        animationController->PlayAnimation(*beingHeldAnimation);
}

} // namespace VidorudIvode
