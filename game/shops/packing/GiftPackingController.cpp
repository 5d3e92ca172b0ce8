/*
 * Runs the packing robot as a small state machine driven by animation callbacks. An item placed on
 * the spot moves it from Idle to Packing, where the item is either thrown back or put into a new
 * box that takes its place. Back in Idle, it carries the box over if the sending station has room,
 * and otherwise leaves it until StartDropOffSequenceIfCan is called again. Every sequence begins
 * only in Idle and returns there through Idle(), which also unblocks the spot. The item is looked
 * up anew at each step, because it may be gone by then.
 */
#include "game/shops/packing/GiftPackingController.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/skeleton/BoneFollower.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/animation/AnimationsController.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemDraggable.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItem.h"
#include "game/shops/packing/ActionPackingPaperReceive.h"
#include "game/shops/packing/PackingBoxController.h"
#include "game/shops/packing/PackingPaperDataSO.h"
#include "game/shops/packing/PlacementPackingPaperRack.h"
#include "game/shops/packing/SendingStationController.h"
#include "game/sound/Sounds.h"

#include <algorithm>
#include <utility>

using namespace RuvuDiverAnalytics;
using engine::Ref;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

namespace {

using Size = PackingPaperDataSO::Size;

AudioClipName DropOffSound(Size size)
{
    if (size == Size::Large)
        return AudioClipName::SFX_PackingRobotDropOffLarge;
    // Any size other than Large and Medium gets the small sound.
    return size == Size::Medium ? AudioClipName::SFX_PackingRobotDropOffMedium
                                : AudioClipName::SFX_PackingRobotDropOffSmall;
}

void ReportPacked(const std::string& what)
{
    // The suffix is added here, so "any_item" is reported as "any_item_packed".
    RuvuDiverWrapper::SendOnceEvent(
        {EventNames::PLAYER_BEHAVIOUR, Categories::AREA_NAME, SubCategories::PACKING, what + "_packed"});
}

} // namespace

void GiftPackingController::DropOffAnimData::Fields(engine::FieldVisitor& f)
{
    f("Size", Size);
    f("AnimName", AnimName);
}

void GiftPackingController::Fields(engine::FieldVisitor& f)
{
    f("packingItemsContainer", packingItemsContainer);
    f("packingPlacement", packingPlacement);
    f("throwNonPackableTargetPos", throwNonPackableTargetPos);
    f("packingPaperRack", packingPaperRack);
    f("leftHandTransform", leftHandTransform);
    f("packingParticles", packingParticles);
    f("animControl", animControl);
    f("boxBoneFollower", boxBoneFollower);
    f("giftPrefabs", giftPrefabs);
    f("sendingStationController", sendingStationController);
    f("startAnim", startAnim);
    f("packAnim", packAnim);
    f("throwNonPackableAnim", throwNonPackableAnim);
    f("idleAnims", idleAnims);
    f("dropOffAnims", dropOffAnims);
    f("pickupPaperEvent", pickupPaperEvent);
    f("destroyPaperEvent", destroyPaperEvent);
    f("throwNonPackableEvent", throwNonPackableEvent);
    f("pickupBoxEvent", pickupBoxEvent);
    f("dropBoxEvent", dropBoxEvent);
}

void GiftPackingController::Validate()
{
    if (giftPrefabs.empty())
        engine::LogError("Gift prefabs list is empty! Must have at least 1");
    // An entry without a clip name is reported like a missing one, since DropOffAnimName returns
    // an empty string for both.
    for (const Size size : PackingPaperDataSO::kSizes)
        if (DropOffAnimName(size).empty())
            engine::LogError("DropOffAnimData is not defined for size: {}", engine::NameOf(size));
}

void GiftPackingController::Created()
{
    // Must be read before ResetBoxFollower, which writes this stored position back to the
    // follower.
    initialBoxBoneFollowerPos = boxBoneFollower->GetTransform().LocalPosition();
    ResetBoxFollower();
    // An item placed before Started finds the state still at Starting and is passed over here;
    // Started looks for it itself.
    packingItemsContainer->OnItemPlaced.Add(this, [this](ItemBase&) { TryStartPacking(); });
}

void GiftPackingController::Started()
{
    animControl->OnEvent().Add(this, &GiftPackingController::OnAnimationEvent);
    // Comes before the checks below, because both sequences refuse to begin in any state but Idle.
    Idle();
    if (FirstItem() && FirstItem()->HasActionOfType<ActionPackingPaperReceive>())
        StartDropOffSequenceIfCan(); // a finished gift was waiting when the room was left
    else
        TryStartPacking();
}

ItemDraggable* GiftPackingController::FirstItem() const
{
    const std::vector<Ref<ItemBase>>& items = packingItemsContainer->GetItems();
    // Null for an empty spot, for a first reference that no longer points to anything, and for an
    // item that is not an ItemDraggable.
    return items.empty() || !items.front() ? nullptr : items.front()->As<ItemDraggable>();
}

std::string GiftPackingController::DropOffAnimName(Size size) const
{
    const auto found = std::ranges::find(dropOffAnims, size, &DropOffAnimData::Size);
    return found == dropOffAnims.end() ? std::string() : found->AnimName;
}

void GiftPackingController::SetState(State newState)
{
    state = newState;
    // The spot accepts interaction only in Idle, so state should change through here and not by
    // direct assignment.
    packingPlacement->BlockInteraction = state != State::Idle;
}

void GiftPackingController::Play(const std::string& clip, void (GiftPackingController::*then)())
{
    // The follow-up step hangs on the end of this clip. A sequence whose clip never completes
    // would stay in its state, with the spot blocked.
    animControl->SetAnimation(clip, 0).SetOnComplete(this, [this, then](engine::TrackEntry&) { (this->*then)(); });
}

void GiftPackingController::OnAnimationEvent(engine::TrackEntry&, const std::string& name)
{
    // The names come from the settings and are compared in this order, so if two of them were
    // equal, only the earlier step would run.
    if (name == pickupPaperEvent)
        PickUpPaper();
    else if (name == destroyPaperEvent)
        DestroyPaper();
    else if (name == throwNonPackableEvent)
        ThrowItem();
    else if (name == pickupBoxEvent)
        boxBoneFollower->SetEnabled(true);
    else if (name == dropBoxEvent)
        PutBoxDown();
}

void GiftPackingController::Idle()
{
    SetState(State::Idle);
    // Each idle clip calls Idle again at its end, which picks the next one at random. Without idle
    // clips the state still changes, and the robot can work.
    if (!idleAnims.empty())
        Play(engine::Random::Pick(idleAnims), &GiftPackingController::Idle);
}

// Packing

void GiftPackingController::TryStartPacking()
{
    ItemDraggable* item = FirstItem();
    // Covers calls that come while the robot is busy, as well as a spot with nothing usable on it.
    if (state != State::Idle || !item)
        return;
    SetState(State::Packing);
    // Keeps the item from being used while the clip runs. The lock is tied to this controller, so
    // ThrowItem or FinishPacking must lift it with the same type and owner.
    item->AddDisableStateForAllItems(ItemDisableType::DisableBoth, *this);

    if (item->HasActionOfType<ActionBlockPacking>()) {
        // The throw itself happens in the middle of this clip, when its event calls ThrowItem; the
        // end of the clip only leads back to Idle.
        Play(throwNonPackableAnim, &GiftPackingController::Idle);
        SoundSystem::PlayAt(AudioClipName::SFX_PackingRobotPaperYeet, *this);
    } else {
        Play(startAnim, &GiftPackingController::Pack);
        SoundSystem::PlayAt(AudioClipName::SFX_PackingRobotPaperRip, *this);
        // Sounds through both the start and the pack clip, until FinishPacking stops it.
        packingSound.Start(AudioClipName::SFX_PackingRobotPack, *this);
    }
}

void GiftPackingController::PickUpPaper()
{
    // Clears a sheet still in the hand, which would otherwise lose its only reference here and
    // stay in the scene.
    DestroyPaper();
    packingPaper = packingPaperRack ? packingPaperRack->GetPackingPaperGO() : nullptr;
    if (!packingPaper)
        return;
    packingPaper->SetParent(leftHandTransform.Get(), engine::Object::Place::KeepLocal);
    // Puts the sheet at the origin of the hand, wherever the template or the rack had it.
    packingPaper->GetTransform().SetLocalPosition({});
}

void GiftPackingController::DestroyPaper()
{
    // The member is emptied before the sheet is destroyed, so a repeated event finds nothing left
    // to do.
    if (packingPaper)
        engine::Destroy(*std::exchange(packingPaper, nullptr));
}

void GiftPackingController::ThrowItem()
{
    ItemDraggable* item = FirstItem();
    if (!item)
        return;
    // The lock goes first, so that the item is free again when it looks for a new place.
    item->RemoveDisableStateForAllItems(ItemDisableType::DisableBoth, *this);
    item->FindPlacementAtTargetPos(item->GetTransform().Position().XY(),
                                   throwNonPackableTargetPos->GetTransform().Position().XY());
}

void GiftPackingController::Pack()
{
    packingParticles->Play();
    Play(packAnim, &GiftPackingController::FinishPacking);
}

void GiftPackingController::FinishPacking()
{
    // Particles and sound stop before the check below, so they also end when there is no item left
    // to pack.
    packingParticles->Stop();
    packingSound.Stop();
    ItemDraggable* item = FirstItem();
    if (!item || item->IsBeingDestroyed())
        return Idle();

    item->RemoveDisableStateForAllItems(ItemDisableType::DisableBoth, *this);
    // The state is still Packing here, so if the box's arrival on the spot raises OnItemPlaced,
    // TryStartPacking turns it away instead of wrapping the box.
    ItemDraggable& box = ItemDraggable::InstantiateAndInheritParams(ChooseBox(*item), *item);
    box.Get<PackingBoxController>()->AddGiftItem(*item);
    // Without a rack the paper is null, and the box keeps its plain look.
    box.GetActionOfType<ActionPackingPaperReceive>()->ApplyPackingPaper(
        packingPaperRack ? packingPaperRack->GetPackingPaperData() : nullptr);

    // StartDropOffSequenceIfCan needs the Idle state. If it can carry the gift over at once, its
    // clip replaces the idle one just begun.
    Idle();
    StartDropOffSequenceIfCan();

    ReportPacked("any_item");
    // The item still exists at this point: AddGiftItem has only hidden it in the box.
    if (const std::string& name = item->GetSavableItem()->PrefabName(); !name.empty())
        ReportPacked(name);
}

/// The nearest in size; the earlier of two that are as near.
const ItemDraggable& GiftPackingController::ChooseBox(const ItemBase& item) const
{
    // Compares width and height together as a distance. For an item of 1 by 1, a box of 0.8 by 0.8
    // is about 0.28 away and one of 1.5 by 1.5 about 0.71, so the smaller box wins even though the
    // item is larger. The list must hold at least one box.
    const engine::Vec2 size = item.GetBoundsCollider()->GetSize(true);
    return **std::ranges::min_element(giftPrefabs, {}, [size](const Ref<ItemDraggable>& box) {
        return Distance(size, box->GetBoundsCollider()->GetSize(true));
    });
}

// Carrying over

void GiftPackingController::StartDropOffSequenceIfCan()
{
    const auto* wrapping = FirstItem() ? FirstItem()->GetActionOfType<ActionPackingPaperReceive>() : nullptr;
    // When one of these fails nothing changes, and the gift stays on the spot for a later call.
    if (state != State::Idle || !wrapping || !sendingStationController ||
        !sendingStationController->IsSendingSpotAvailable())
        return;
    SetState(State::DroppingOff);
    // Claims the spot before the clip starts, well ahead of the moment when PutBoxDown delivers
    // the gift.
    sendingStationController->PrepareSpotForGift();
    Play(DropOffAnimName(wrapping->BoxSize()), &GiftPackingController::FinishDropOff);
    SoundSystem::PlayAt(DropOffSound(wrapping->BoxSize()), *this);
}

/// The player may have taken the box out of its hands.
void GiftPackingController::PutBoxDown()
{
    if (ItemDraggable* box = FirstItem())
        sendingStationController->PlaceGift(*box);
    // Comes after PlaceGift: the follower moves the parent of the spot's items, so resetting it
    // first would pull the box back to the packing spot.
    ResetBoxFollower();
}

void GiftPackingController::FinishDropOff()
{
    // Repeats the reset for a clip that ends without its drop event; after a normal drop it
    // changes nothing.
    ResetBoxFollower();
    // The station hears of the end even if no box was put down, so it can close what
    // PrepareSpotForGift began.
    sendingStationController->OnRobotDropOffAnimationFinish();
    Idle();
}

void GiftPackingController::ResetBoxFollower()
{
    boxBoneFollower->SetEnabled(false);
    boxBoneFollower->GetTransform().SetLocalPosition(initialBoxBoneFollowerPos);
}

} // namespace VidorudIvode
