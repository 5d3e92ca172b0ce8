/*
 * Runs three independent pieces of hospital furniture. The bed blends a raised pose over a lowered
 * one and moves the blend weight while a button is held, then on to a stop. The robot drops its
 * ticket on a tap and prints another, while events from its hand choose its sound and idle
 * animation. The scales wait briefly after a placement, measure the item and move a marker,
 * sharing one tween id between the wait and the move.
 */
#include "game/locations/hospital/HospitalFurniture.h"

#include "engine/physics/Collider.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/animation/AnimationsController.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/spawning/ClickActionSpawn.h"
#include "game/people/body/CustomHeadBounds.h"
#include "game/placement/SpawnAreaInfo.h"
#include "game/placement/containers/Contents.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementStackable.h"

#include <cmath>

using engine::Tween;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

namespace {

// Three intervals give four resting positions: 0, 1/3, 2/3 and 1.
constexpr float kBedStops = 3; // between lowered and raised

} // namespace

// HospitalBedController

void HospitalBedController::Fields(engine::FieldVisitor& f)
{
    f("skeletonAnimation", skeletonAnimation);
    f("alphaIncrement", alphaIncrement);
    f("downButtonClickHandler", downButtonClickHandler);
    f("upButtonClickHandler", upButtonClickHandler);
    f("animationUpReference", animationUpReference);
    f("animationDownReference", animationDownReference);
    f.Shown("currentAlpha", currentAlpha);
}

void HospitalBedController::Created()
{
    // The lowered pose loops on track 0 and the raised one on track 1 above it, so the weight of
    // track 1 alone sets how far the back is raised.
    skeletonAnimation->GetTracks().Play(0, animationDownReference, true);
    trackEntry = skeletonAnimation->GetTracks().Play(1, animationUpReference, true);
}

void HospitalBedController::Update()
{
    // If both buttons are held, up wins. After release the direction stays until the weight is
    // within half a step of a stop. With a step of 0.02, a one-frame tap down from 1 gives 0.98,
    // which is 0.02 from the stop and so keeps moving. At 0.66 the distance to 2/3 is about 0.007,
    // below 0.01, and the back rests there.
    if (upButtonClickHandler->IsHeld)
        direction = 1;
    else if (downButtonClickHandler->IsHeld)
        direction = -1;
    else if (std::abs(currentAlpha - std::round(currentAlpha * kBedStops) / kBedStops) <= alphaIncrement / 2)
        direction = 0; // after a tap the back moves on to the next stop, or nobody would see it move
    // Clamping keeps a held button from pushing the weight past either end, both of which are
    // stops too.
    currentAlpha = engine::Clamp01(currentAlpha + static_cast<float>(direction) * alphaIncrement);
    if (trackEntry)
        trackEntry->weight = currentAlpha;
}

// HospitalRobotController

void HospitalRobotController::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("clickHandler", clickHandler);
    f("ticketSpawner", ticketSpawner);
    f("handContainer", handContainer);
    f("dropAreaFrom", dropAreaFrom);
    f("dropAreaTo", dropAreaTo);
    f("robotAnimController", robotAnimController);
    f("idleAnimation", idleAnimation);
    f("holdingIdleAnimation", holdingIdleAnimation);
    f("printAnimation", printAnimation);
}

void HospitalRobotController::Created()
{
    clickHandler->OnClick.Add(this, &HospitalRobotController::OnClick);
    handContainer->OnItemPlaced.Add(this, &HospitalRobotController::OnItemPlaced);
    handContainer->OnItemRemoved.Add(this, &HospitalRobotController::OnItemRemoved);
}

void HospitalRobotController::OnClick()
{
    // The old ticket goes first, to free the hand for the new one. Its removal also sets the idle
    // animation on track 0, so the print animation has to be set after it.
    DropTicket();
    SoundSystem::PlayAt(AudioClipName::SFX_HospitalRobotPrintTicket, *this);
    // The new ticket is spawned when the animation ends, not at the tap.
    robotAnimController->SetAnimation(printAnimation, 0).SetOnComplete(this, [this](engine::TrackEntry&) {
        ticketSpawner->ExecuteActionFromOutside();
    });
}

void HospitalRobotController::DropTicket()
{
    ItemBase* held = FirstItemIn(*handContainer);
    // An empty hand, or an item that can't be dragged, leaves nothing to drop, and printing goes
    // on.
    auto* ticket = held ? held->As<ItemDraggable>() : nullptr;
    if (!ticket)
        return;
    // Keeps the robot from accepting the ticket again while it looks for a place; the state is
    // lifted right after the search.
    selfItem->AddDisableState(ItemDisableType::DisableInteractions, *this);
    ticket->StopActivePlacementInteraction(); // it may still be on its way into the hand
    ticket->FindPlacementAtTargetPos(ticket->GetTransform().Position().XY(),
                                     SpawnAreaInfo::GetRandomCustomAreaPos({{dropAreaFrom, dropAreaTo}}));
    selfItem->RemoveDisableState(ItemDisableType::DisableInteractions, *this);
}

void HospitalRobotController::OnItemPlaced(ItemBase& item)
{
    // The state is registered under this robot, and OnItemRemoved lifts it with the same key.
    // Without that the ticket would stay disabled after leaving the hand.
    item.AddDisableState(ItemDisableType::DisableInteractions, *this);
    ticketIdleSoundLoop.Start(AudioClipName::SFX_HospitalRobotIdleTicket, *this);
    robotAnimController->SetAnimation(holdingIdleAnimation, 0).SetLoop(true);
}

void HospitalRobotController::OnItemRemoved(ItemBase& item)
{
    item.RemoveDisableState(ItemDisableType::DisableInteractions, *this);
    ticketIdleSoundLoop.Stop();
    robotAnimController->SetAnimation(idleAnimation, 0).SetLoop(true);
}

// HospitalScalesController

namespace {

float HeightOf(const ItemBase& item)
{
    if (item.IsAvatar()) {
        if (const auto* headTop = item.GetActionOfType<PlacementStackable>())
            return headTop->GetTransform().LocalPosition().y;
        if (const auto* head =
                item.GetInChildren<CustomHeadBounds>()) // unlike the bounds, it follows the avatar's height
            return head->Get<engine::Collider>()->Bounds().max.y - item.GetTransform().Position().y;
    }
    return item.GetBoundsCollider()->GetSize(false).y;
}

} // namespace

void HospitalScalesController::Fields(engine::FieldVisitor& f)
{
    f("heightIndicator", heightIndicator);
    f("placement", placement);
    f("defaultHeight", defaultHeight);
    f("indicatorMoveSpeed", indicatorMoveSpeed);
}

void HospitalScalesController::SwitchedOn()
{
    // Arrivals are taken from the placement but departures from its container, so SwitchedOff has
    // to unsubscribe from both.
    placement->OnItemPlaced.Add(this, [this](ItemBase&) { Measure(); });
    placement->GetItemsContainer()->OnItemRemoved.Add(this, [this](ItemBase&) { MoveIndicator(defaultHeight); });
}

void HospitalScalesController::SwitchedOff()
{
    // The placement or its container may be gone by now, and then there is nothing to unsubscribe
    // from.
    if (!placement || !placement->GetItemsContainer())
        return;
    placement->OnItemPlaced.RemoveAll(this);
    placement->GetItemsContainer()->OnItemRemoved.RemoveAll(this);
}

/// A restored item raises no placement event.
void HospitalScalesController::Started() { Measure(); }

void HospitalScalesController::Measure()
{
    constexpr float kUntilPosed = 0.25f; // people land stretched, and restored ones have no pose yet
    // A new placement restarts the wait, so quick changes lead to one measurement.
    Tween::Cancel(indicatorTweenId);
    indicatorTweenId = Tween::Call(*this, kUntilPosed, [this] {
        // The item is looked up after the wait, not captured before it. If the scale is empty by
        // then, the marker stays where it is.
        if (const ItemBase* item = FirstItemIn(*placement->GetItemsContainer()))
            MoveIndicator(HeightOf(*item));
    });
}

void HospitalScalesController::MoveIndicator(float height)
{
    // Cancels a pending measurement as well as a running move, because both use this id. If an
    // item is removed during the wait, the marker goes to the default height and no late
    // measurement follows.
    Tween::Cancel(indicatorTweenId);
    // Changes the local y and keeps the marker's other coordinates.
    const engine::Vec3 target = heightIndicator->GetTransform().LocalPosition().WithY(height);
    indicatorTweenId = Tween::MoveLocal(*heightIndicator, target, indicatorMoveSpeed).Ease(engine::Ease::OutElastic);
}

} // namespace VidorudIvode
