#include "game/people/body/ToddlerController.h"

#include "engine/reflection/Fields.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/OrderController.h"
#include "game/people/animation/AnimationController.h"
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
    SavableItemsManager::OnItemsLoaded().Subscribe(this, &ToddlerController::OnItemsLoaded);
    // TODO(avatar-bar): follow the placements of a player-made toddler and of whoever carries it, and have
    // the bar record the toddler when it lands there.
}

void ToddlerController::OnDragStart()
{
    StopBeingHeld();
    // TODO(avatar-bar): drop the bar's record of this toddler.
}

void ToddlerController::StopBeingHeld()
{
    // Only the held pose: the idle of worn footwear stays.
    if (beingHeldAnimation && animationController->IsAnimationActive(*beingHeldAnimation)) {
        animationController->UnsetCustomIdleAnimation();
        animationController->PlayIdleAnimation(false);
    }
}

void ToddlerController::OnItemsLoaded()
{
    const ItemsContainer* container = itemDraggable->GetParentContainer();
    if (beingHeldAnimation && container && container->SelfItem() && container->SelfItem()->IsAvatar())
        animationController->PlayAnimation(*beingHeldAnimation);
}

} // namespace VidorudIvode
