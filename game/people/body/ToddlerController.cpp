/*
 * Handles a toddler that an avatar carries in its container. The held animation starts once the
 * saved items are loaded and ends when a drag starts or the toddler is left without a container.
 * On placement the carrier decides what follows: in the avatar bar the toddler is recorded with
 * it, and elsewhere the carrier is made to stand apart if a neighbour's head overlaps the
 * toddler's.
 */
#include "game/people/body/ToddlerController.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/OrderController.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/bar/AvatarSelectionManager.h"
#include "game/people/bar/AvatarsDataController.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/placement/AtRest.h"
#include "game/placement/Picture.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementSelf.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SavableItemsManager.h"

#include <algorithm>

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

// A toddler turns by its own threshold instead of the flip controller's.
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
    // Without a bar there is no record to take the toddler out of.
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

namespace {

// Null when the toddler is in no container, when the container belongs to no item, or when its
// holder is not an avatar.
ItemDraggable* CarrierOf(const ItemBase& toddler)
{
    const ItemsContainer* container = toddler.GetParentContainer();
    ItemBase* holder = container ? container->SelfItem() : nullptr;
    return holder && holder->IsAvatar() ? holder->As<ItemDraggable>() : nullptr;
}

// The face rectangle is shifted by the person's position and widened by 0.4 on each side. A face
// from (-0.5, 1) to (0.5, 2) on a person at (3, 0) gives (2.1, 0.6) to (3.9, 2.4).
Picture HeadOf(const ItemBase& person)
{
    constexpr engine::Vec2 kHair{0.4f, 0.4f}; // around the face
    const engine::Rect face = AtRest::FaceOf(person);
    const engine::Vec2 place = person.GetTransform().Position().XY();
    return Picture{{face.min + place - kHair, face.max + place + kHair}, 0};
}

/// Neither the toddler nor another one on somebody's arm may be hidden by whoever stands close by.
void StandApart(const ItemBase& toddler)
{
    constexpr float kHidden = 0.15f;
    ItemDraggable* carrier = CarrierOf(toddler);
    bool isClose = false, isCloseToToddler = false;
    for (const engine::Ref<SavableAvatar>& avatar : SavableItemLoader::LoadedAvatars()) {
        const ItemBase* other = avatar && avatar->GetObject().IsActive() ? avatar->GetItemBase() : nullptr;
        // The test for a carrier comes first, so without one everybody is skipped. Comparing
        // carriers leaves out the toddler itself and others on the same arm. An overlap below 0.15
        // does not count as close.
        if (!carrier || !other || other == carrier || CarrierOf(*other) == carrier ||
            HeadOf(toddler).Overlap(HeadOf(*other)) < kHidden)
            continue;
        isClose = true;
        // One close neighbour who is carried too is enough to keep this true for the rest of the
        // loop.
        isCloseToToddler |= CarrierOf(*other) != nullptr;
    }
    // isClose is set only when there is a carrier, so the pointer is valid here. The carrier is
    // moved once, after all neighbours have been looked at.
    if (isClose)
        PlacementSelf::StandApart(*carrier, isCloseToToddler);
}

} // namespace

/// A toddler whose carrier lands in the bar is recorded with the carrier.
void ToddlerController::OnPlaced()
{
    constexpr float kSettled = 0.5f; // seconds, until the arm is in its pose
    const ItemDraggable* carrier = CarrierOf(*itemDraggable);
    // In the bar the toddler is recorded at once. Elsewhere the check waits half a second and
    // looks up the carrier again, so a toddler that has none by then moves nobody.
    if (carrier && AvatarsDataController::IsAvatarInsideAvatarSelection(carrier->InstanceID()))
        AvatarSelectionManager::Instance()->TryAddToddlerData(*itemDraggable);
    else if (carrier)
        engine::Tween::Call(*this, kSettled, [this] { StandApart(*itemDraggable); });
}

// A toddler that no avatar holds, or that has no held animation, keeps what it was playing.
void ToddlerController::TryPlayBeingHeld()
{
    const ItemsContainer* container = itemDraggable->GetParentContainer();
    if (beingHeldAnimation && container && container->SelfItem() && container->SelfItem()->IsAvatar())
        animationController->PlayAnimation(*beingHeldAnimation);
}

} // namespace VidorudIvode
