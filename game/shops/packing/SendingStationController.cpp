/*
 * Sends one gift at a time as a routine. A click finds the gift and the tube for its box size, the
 * belt carries the gift's holder to that tube, the holder rises, and the gift is saved into the
 * home chosen on the screen; then the holder returns to its start. While sendingInProgress is set,
 * clicks and status updates are ignored and the spot stays blocked. Between trips the container's
 * events keep the screen and the button up to date.
 */
#include "game/shops/packing/SendingStationController.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Object.h"
#include "engine/time/Ease.h"
#include "engine/time/Routine.h"
#include "engine/time/Tween.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/core/log/Log.h"
#include "game/core/names/AudioClipName.h"
#include "game/effects/motion/Pulsate.h"
#include "game/effects/motion/ShakeEffect.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/shops/conveyor/BeltLines.h"
#include "game/shops/conveyor/ConveyorController.h"
#include "game/shops/packing/ActionPackingPaperReceive.h"
#include "game/shops/packing/GiftPackingController.h"
#include "game/shops/packing/PackingPaperDataSO.h"
#include "game/shops/packing/SendingScreenController.h"
#include "game/sound/Sounds.h"

#include <algorithm>
#include <cmath>

using namespace RuvuDiverAnalytics;
using engine::Ref;
using engine::Tween;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

void SendButtonController::Fields(engine::FieldVisitor& f)
{
    f("activeVisual", activeVisual);
    f("inactiveVisual", inactiveVisual);
}

void SendButtonController::SetActiveVisual(bool active)
{
    activeVisual->SetEnabled(active);
    inactiveVisual->SetEnabled(!active);
}

void SendingStationController::SendData::Fields(engine::FieldVisitor& f)
{
    f("Size", Size);
    f("Pos", Pos);
    f("ShakeEffect", ShakeEffect);
    f("PulsateOnceEffect", PulsateOnceEffect);
}

void SendingStationController::Fields(engine::FieldVisitor& f)
{
    f("conveyorController", conveyorController);
    f("sendingPlacement", sendingPlacement);
    f("container", container);
    f("sendButtonClickHandler", sendButtonClickHandler);
    f("sendButtonController", sendButtonController);
    f("sendPositions", sendPositions);
    f("flyDuration", flyDuration);
    f("flyHeight", flyHeight);
    f("flyItemTargetScale", flyItemTargetScale);
    f("flyCurve", flyCurve);
    f("pulsateDuration", pulsateDuration);
    f("pulsateMinScale", pulsateMinScale);
    f("pulsateMaxScale", pulsateMaxScale);
    f("giftPackingController", giftPackingController);
    f("sendingScreen", sendingScreen);
}

void SendingStationController::Validate()
{
    // The lookup also rejects an entry without a Pos, so such an entry is reported as missing too.
    for (const PackingPaperDataSO::Size size : PackingPaperDataSO::kSizes)
        if (!FindSendData(size))
            engine::LogError("SendPosition is not defined for size: {}", engine::NameOf(size));
}

void SendingStationController::Created()
{
    // Has to be read before a trip moves the holder, since Send returns it to this point.
    initialPlacementPos = GiftHolder().GetTransform().LocalPosition();
    container->OnItemPlaced.Add(this, [this](ItemBase&) { UpdateStatus(); });
    container->OnItemRemoved.Add(this, &SendingStationController::OnItemRemoved);
    sendButtonClickHandler->OnClick.Add(this, &SendingStationController::OnSendButtonClick);
}

const SendingStationController::SendData* SendingStationController::FindSendData(PackingPaperDataSO::Size size) const
{
    // An entry without Pos counts as none, because the belt would have no point to stop at.
    const auto found = std::ranges::find(sendPositions, size, &SendData::Size);
    return found != sendPositions.end() && found->Pos ? &*found : nullptr;
}

/// Also one that stands on something else; not one that is shut away in a box.
ItemDraggable* SendingStationController::FindGift() const
{
    // The active check passes over a gift whose object has been switched off but is still listed
    // in the container.
    for (ItemBase* item : container->GetAllItemsInside(false))
        if (item->HasActionOfType<ActionPackingPaperReceive>() && item->GetObject().IsActive())
            return item->As<ItemDraggable>();
    return nullptr;
}

engine::Object& SendingStationController::GiftHolder() const { return *container->GetItemsParent(); }

bool SendingStationController::IsSendingSpotAvailable() const
{
    return !sendingInProgress && !container->HasItemsInside();
}

void SendingStationController::PlaceGift(ItemDraggable& gift)
{
    // Lifts the block that PrepareSpotForGift has set; during a trip the spot stays blocked all
    // the same.
    SetPlacementBlock(false);
    gift.GetOrderController()->ResetOrder(gift);
    gift.StartInteractionFromOutside(*sendingPlacement);
}

void SendingStationController::SetPlacementBlock(bool block)
{
    // A running trip outweighs the caller: with sendingInProgress set, even
    // SetPlacementBlock(false) leaves the spot blocked.
    sendingPlacement->BlockInteraction = block || sendingInProgress;
}

void SendingStationController::UpdateStatus()
{
    // During a trip Send controls the screen and the button. Items dropped or delivered meanwhile
    // raise container events, and without this test those would overwrite the sending status. Send
    // calls here itself once it is done.
    if (sendingInProgress)
        return;
    const bool hasGift = FindGift() != nullptr;
    if (hasGift)
        sendingScreen->ShowReadyStatus();
    else
        sendingScreen->ShowIdleStatus();
    sendButtonController->SetActiveVisual(hasGift);
}

void SendingStationController::OnItemRemoved(ItemBase&)
{
    // The packing controller is told first, so the status below is worked out after it has had the
    // chance to react to the freed spot.
    if (giftPackingController)
        giftPackingController->StartDropOffSequenceIfCan();
    UpdateStatus();
}

void SendingStationController::OnSendButtonClick()
{
    Log::Message("Send Button Clicked!");
    if (sendingInProgress)
        return Log::Message("... already sending an item");
    if (!container->HasItemsInside())
        return Log::Message("... no items to send");

    ItemDraggable* gift = FindGift();
    if (!gift) {
        Log::Message("... packed item not found. Dropping placed items");
        // Things lie here but none is a gift, so the spot is cleared. The block keeps them from
        // choosing the same spot as their new place.
        SetPlacementBlock(true);
        DropAllBut(nullptr);
        return SetPlacementBlock(false);
    }

    Log::Message("Starting sending sequence");
    const PackingPaperDataSO::Size size = gift->GetActionOfType<ActionPackingPaperReceive>()->BoxSize();
    // Send takes the tube's data by value, so the routine has its own copy to use after its waits.
    if (const SendData* tube = FindSendData(size))
        StartRoutine(Send(gift, *tube));
    else
        engine::LogError("SendData not found for size:{}", engine::NameOf(size));
}

void SendingStationController::DropAllBut(const ItemDraggable* kept)
{
    // Loops over a copy, because the items leave the container as they find new places. Passing
    // nullptr keeps none of the draggable items.
    for (const Ref<ItemBase>& item : container->GetItemsCopy())
        if (auto* draggable = item->As<ItemDraggable>(); draggable != kept) {
            draggable->StopActivePlacementInteraction();
            draggable->FindNewPlacement();
        }
}

/// Leaves the gift alone on the spot.
void SendingStationController::PrepareGift(ItemDraggable& gift)
{
    gift.DropStackedItems();
    gift.AddDisableState(ItemDisableType::DisableBoth, *this);
    // A gift lying directly on the spot can stay while the others go. One that FindGift met on top
    // of something else has to be taken off first, then the spot is emptied and the gift is put
    // there by itself.
    if (container->ContainsItem(gift))
        return DropAllBut(&gift);
    gift.StopActivePlacementInteraction();
    gift.GetOrderController()->ResetOrder(gift);
    DropAllBut(nullptr);
    gift.StartInteractionFromOutside(*sendingPlacement);
}

/// The gift may be destroyed on its way, by the limit of a dispenser or a reset.
engine::Routine SendingStationController::Send(Ref<ItemDraggable> gift, SendData tube)
{
    // Copied now for the last log line, when the gift may no longer exist.
    const std::string giftName = gift->Name();
    // Must come before PrepareGift, whose drops raise container events that UpdateStatus has to
    // ignore.
    sendingInProgress = true;
    SetPlacementBlock(true);
    PrepareGift(*gift);

    // Only the horizontal gap counts: a holder at x = 2 and a tube at x = 7 give 5. The belt is
    // then told to run right by that much.
    const float distance = std::abs(tube.Pos->GetTransform().Position().x - GiftHolder().GetTransform().Position().x);
    // Set before the move starts, so that the callback's false cannot be overwritten.
    isBeltRunning = true;
    // MoveDistance returns how long the belt will take, and the screen stretches its send
    // animation to the same time.
    sendingScreen->ShowSendingStatus(conveyorController->MoveDistance(
        ConveyorDirection::Right, distance, {GiftHolder()}, {this, [this] { isBeltRunning = false; }}));
    sendButtonController->SetActiveVisual(false);
    conveyorSound.Start(AudioClipName::SFX_ConveyorBig, *this);
    co_await engine::Until([this] { return !isBeltRunning; });

    conveyorSound.Stop();
    const engine::Vec3 top = GiftHolder().GetTransform().Position() + engine::Vec3{0, flyHeight};
    const int lift = Tween::Move(GiftHolder(), top, flyDuration).Ease(flyCurve);
    // The reference is tested again after each wait. Without a gift the holder still completes its
    // trip, so the station ends up ready for the next one.
    if (gift)
        gift->AnimateScale(flyItemTargetScale, flyDuration, flyCurve);
    // Started beside the lift and not awaited, so the tube pulses while the gift rises.
    StartRoutine(Pulse(tube.PulsateOnceEffect));
    SoundSystem::PlayAt(AudioClipName::SFX_MailTube, *this);
    co_await engine::Until([lift] { return !Tween::IsRunning(lift); });

    // The gift may also have left the container during the trip, in which case it is not
    // delivered.
    if (gift && container->ContainsItem(*gift))
        Deliver(*gift);
    const float finishDuration = sendingScreen->GetSendFinishDuration();
    // The tube shakes for as long as the screen's end animation runs, and the wait below covers
    // both.
    if (tube.ShakeEffect)
        tube.ShakeEffect->SetShakeDuration(finishDuration);
    co_await engine::Seconds(finishDuration);

    // Cleared first because both SetPlacementBlock and UpdateStatus read it: otherwise the spot
    // would stay blocked and the status would not be refreshed.
    sendingInProgress = false;
    GiftHolder().GetTransform().SetLocalPosition(initialPlacementPos);
    SetPlacementBlock(false);
    UpdateStatus();
    Log::MessageFormat("Sending sequence finished for item: {0}", giftName);
}

engine::Routine SendingStationController::Pulse(Ref<PulsateOnceEffect> effect)
{
    // With the default values, 0.9 seconds make three steps of 0.3: down to 0.9, up to 1.1 and
    // back to 1.
    const float seconds = pulsateDuration / 3;
    for (const float scale : std::vector{pulsateMinScale, pulsateMaxScale, 1.0f}) {
        // Tested at every step, as the effect may be unset or may disappear during a wait.
        if (!effect)
            co_return;
        effect->StopEffect();
        effect->PlayEffect(seconds, scale);
        co_await engine::Seconds(seconds);
    }
}

/// A gift that the home cannot take comes back to the spot with its holder.
void SendingStationController::Deliver(ItemDraggable& gift)
{
    const std::string home(engine::NameOf(sendingScreen->ActiveHouseScene()));
    // Undoes what the trip did to the gift, the shrinking in Send and the lock from PrepareGift,
    // before it is saved. A gift that cannot be saved is then usable again too.
    gift.ResetScale();
    gift.RemoveDisableState(ItemDisableType::DisableBoth, *this);
    if (!SavableItemLoader::SaveItemToOtherScene(home, sendingScreen->ActiveHouseSpawnPos(), *gift.GetSavableItem()))
        return;

    gift.GetOrderController()->ResetOrder(gift);
    // The home now has its own record of the gift, so the one left here is taken out of play.
    gift.AddDisableState(ItemDisableType::DisableObject, *this);
    Log::MessageFormat("Item {0} successfully sent to {1}!", gift.Name(), home);
    RuvuDiverWrapper::SendOnceEvent(
        {EventNames::PLAYER_BEHAVIOUR, Categories::AREA_NAME, SubCategories::PACKING, "any_item_sent_to_home"});
}

} // namespace VidorudIvode
