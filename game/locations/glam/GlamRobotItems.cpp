/*
 * Holds the item actions that connect cards, tools and sprays with a glam robot. A card and the
 * robot's receiver each check the other for the matching action, and the receiver then sends the
 * card into one of the two hands. Tools and sprays start and stop their effects on request: a
 * spray plays particles, other tools loop an animation, and scissors add a sound.
 */
#include "game/locations/glam/GlamRobotItems.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/animation/AnimationsController.h"
#include "game/care/DressUpColorActions.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemBase.h"
#include "game/items/drag/actions/DragActionEffects.h"
#include "game/locations/glam/DiziVediruRobotController.h"
#include "game/locations/glam/GlamRobotHand.h"
#include "game/locations/glam/PlacementRobotHand.h"
#include "game/people/outfits/colors/ColorPalette.h"
#include "game/sound/Sounds.h"

namespace VidorudIvode {

// Cards

void ActionGlamRobotCardProvide::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("glamRobotType", glamRobotType);
    f("hairstyleName", hairstyleName);
}

bool ActionGlamRobotCardProvide::CanInteractWith(ItemBase& other) const
{
    // A card without a current state controller is refused before the other item is looked at.
    if (selfItem->CurrentStateController)
        return other.HasActionOfType<ActionGlamRobotCardReceive>();
    engine::LogInfo("ActionGlamRobotCardProvide cannot interact with this item");
    return false;
}

void ActionGlamRobotCardReceive::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("robotController", robotController);
    f("placementRobotHandLeft", placementRobotHandLeft);
    f("placementRobotHandRight", placementRobotHandRight);
}

bool ActionGlamRobotCardReceive::CanInteractWith(ItemBase& other) const
{
    // The robot's input lock is tested on this side only, so a card can't be taken while the lock
    // holds.
    return other.HasActionOfType<ActionGlamRobotCardProvide>() && !robotController->IsInputLocked();
}

void ActionGlamRobotCardReceive::StartAction(ItemBase& card)
{
    // The left hand is the default. The right one is chosen only when the left is full and the
    // right is empty; with both full, the left one is cleared.
    const bool onlyRightIsFree = placementRobotHandLeft->GetCurrentItem() && !placementRobotHandRight->GetCurrentItem();
    GlamRobotHand& hand = onlyRightIsFree ? *placementRobotHandRight : *placementRobotHandLeft;
    // The hand must be emptied before the card sets off for it; for an empty hand this does
    // nothing.
    hand.RemoveCurrentItem(0);
    card.StartInteractionFromOutside(*hand.HandPlacement());
}

// Tools and sprays

void ActionDiziVediruRobotItemProvide::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("itemType", itemType);
    f("animationsController", animationsController);
    f("dragAnim", dragAnim);
    f("isScissors", isScissors);
    f("dressUpItemColorProvide", dressUpItemColorProvide);
    f("dragActionPlayParticles", dragActionPlayParticles);
}

ColorPalette* ActionDiziVediruRobotItemProvide::GetSprayColorPalette() const
{
    // Null means no spray colour, and the display controller then falls back to the client's hair
    // or the default palette.
    if (!IsSpray() || !dressUpItemColorProvide || dressUpItemColorProvide->ColorPalettes().empty())
        return nullptr;
    return dressUpItemColorProvide->ColorPalettes().front().Get();
}

void ActionDiziVediruRobotItemProvide::PlayDragAnimation()
{
    if (IsSpray())
        return StartSpray();
    if (animationsController && !dragAnim.empty()) {
        // Already playing: returning here keeps repeated calls from restarting the loop or the
        // scissors sound.
        if (animationsController->GetAnimationName(0) == dragAnim)
            return;
        animationsController->SetAnimation(dragAnim, 0).SetLoop(true);
    }
    // Doesn't depend on the animation, so scissors without a controller or a dragAnim still make
    // their sound.
    if (isScissors)
        SoundSystem::PlayOn(SoundSystem::AudioClipName::SFX_Scissors, *this);
}

void ActionDiziVediruRobotItemProvide::StopDragAnimation()
{
    if (IsSpray())
        StopSpray();
    else if (animationsController)
        animationsController->SetEmptyAnimation(0);
}

void ActionDiziVediruRobotItemProvide::StartSpray()
{
    if (dragActionPlayParticles)
        dragActionPlayParticles->PlayParticles();
}

void ActionDiziVediruRobotItemProvide::StopSpray()
{
    if (dragActionPlayParticles)
        dragActionPlayParticles->StopParticles();
}

} // namespace VidorudIvode
