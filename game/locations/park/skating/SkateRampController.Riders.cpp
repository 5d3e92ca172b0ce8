// Riders arriving at the ramp, waiting on its edge, and leaving.
#include "game/locations/park/skating/SkateRampController.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/time/SplineContainer.h"
#include "game/items/ItemDraggable.h"
#include "game/locations/park/skating/RideableGearController.h"
#include "game/locations/park/skating/SkateRampUtility.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/poses/InfluencerModeController.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemsManager.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

using Self = SkateRampController;
using enum SkateRampAnimationType;

// Sorts an item by its components alone: an avatar of its own counts as a rollerblader, gear as a
// skateboard, anything else as nothing. It asks nothing about waiting or riding, so it still
// recognises riders that the ramp has already taken on.
std::optional<Self::PlacementData> SkateRampController::GetRemovalData(const ItemBase& item)
{
    if (auto* avatar = item.Get<SavableAvatar>())
        return PlacementData{Rollerblades, avatar, nullptr};
    // CurrentAvatar also returns someone too young to ride, so IsAvatarAvailable decides first
    // whether the gear has a rider; otherwise the avatar stays null.
    if (RideableGearController* gear = SkateRampUtility::IsRideableGear(&item))
        return PlacementData{Skateboard, gear->IsAvatarAvailable() ? gear->CurrentAvatar() : nullptr, gear};
    return std::nullopt;
}

// Narrows GetRemovalData to arrivals that need handling. Gear passes even without a rider, because
// the callers deal with that case themselves. An avatar on foot passes only with the styling item
// on, and only while neither waiting nor riding, so a second arrival of the same avatar gives
// nullopt.
std::optional<Self::PlacementData> SkateRampController::GetPlacementData(const ItemBase& item) const
{
    const std::optional<PlacementData> data = GetRemovalData(item);
    if (!data || data->gear)
        return data;
    const bool isNewSkater = SkateRampUtility::AvatarHasInteractionStylingItem(data->avatar) &&
                             !IsReady(*data->avatar) && !RideOf(data->avatar);
    return isNewSkater ? data : std::nullopt;
}

// Arriving

void SkateRampController::OnItemsLoaded()
{
    // One load is enough: the handler drops its own subscription before it touches any item.
    SavableItemsManager::OnItemsLoaded().Unsubscribe(this, &Self::OnItemsLoaded);
    for (const auto* placements : {&startPlacements, &rampStartFromMiddleActions})
        for (const Ref<PlacementBase>& placement : *placements)
            for (const Ref<ItemBase>& item : placement->GetItemsContainer()->GetItemsCopy()) {
                // Must be read before OnPlacedOnEdge, which makes a rollerblader ready; from then
                // on GetPlacementData would answer nullopt for the same avatar.
                const std::optional<PlacementData> data = item ? GetPlacementData(*item) : std::nullopt;
                if (!data)
                    continue;
                // Used for the middle placements too, since it attaches the listeners that a
                // skateboard needs, with or without a rider. Gear without one is finished here and
                // goes on waiting.
                OnPlacedOnEdge(*item);
                if (!data->avatar)
                    continue;
                // Takes back the waiting state just given. With the animation listener gone, the
                // ride animation played below cannot start a second ride through OnAnimationStart.
                RemoveReady(*data->avatar);
                data->avatar->GetAnimationController()->StopAllAnimations();
                SkateRampUtility::PlayDefaultRideAnimation(*data->avatar, data->type);
                StartRide(*data->avatar, engine::Random::Number(0, 1));
            }
}

void SkateRampController::OnPlacedOnEdge(ItemBase& item)
{
    const std::optional<PlacementData> data = GetPlacementData(item);
    if (!data)
        return;
    // The avatar is null only when the item is gear, so the gear can be dereferenced here.
    if (!data->avatar)
        return AwaitRider(*data->gear);
    data->gear ? ReadyOnSkateboard(*data->gear, *data->avatar) : ReadyOnRollerblades(*data->avatar);
    if (auto* panel = InfluencerMode::InfluencerModeController::Instance())
        panel->ForceUpdateAvailableCategories(false);
}

void SkateRampController::OnPlacedInMiddle(ItemBase& item)
{
    const std::optional<PlacementData> data = GetPlacementData(item);
    if (!data)
        return;
    // Gear cannot wait for a rider in the middle as it does on an edge, so it is sent on to
    // another place.
    if (!data->avatar)
        return FindNewPlacementAtCurrentSpot(data->gear->GetItemBase());
    item.ResetScale(); // the middle placement leaves it enlarged from the pick-up
    // The ride begins where the rider was dropped: if the nearest point of the spline lies at t =
    // 0.5, the progress starts at 0.5 and not at the beginning.
    const float t = SkateRampUtility::GetNearestPointOnSpline(*splineContainer, item.GetTransform().Position().XY()).t;
    SkateRampUtility::PlayDefaultRideAnimation(*data->avatar, data->type);
    if (data->gear)
        WatchRider(*data->gear);
    StartRide(*data->avatar, t);
}

// Waiting on the edge

void SkateRampController::ReadyOnRollerblades(SavableAvatar& avatar)
{
    // Played before AddReady subscribes to animation starts, so the ramp does not react to its own
    // idle.
    if (AnimationData* idle = rampAnimationData->GetReadyIdleAnimation(Rollerblades))
        avatar.GetAnimationController()->ForcePlayAnimation(*idle, false, false);
    AddReady(avatar);
}

// Called directly when gear arrives with its rider, and as the OnAvatarPlaced handler that
// AwaitRider attaches. WatchRider therefore comes first, to swap the listener for the one that
// notices the rider leaving.
void SkateRampController::ReadyOnSkateboard(RideableGearController& gear, SavableAvatar& avatar)
{
    WatchRider(gear);
    if (const AnimationData* idle = rampAnimationData->GetReadyIdleAnimation(Skateboard)) {
        avatar.GetAnimationController()->SetCustomIdleAnimation(*idle);
        avatar.GetAnimationController()->PlayIdleAnimation(false);
    }
    AddReady(avatar);
}

// The ramp listens to a skateboard for one thing at a time: its rider leaving, or the next one stepping on.

void SkateRampController::WatchRider(RideableGearController& gear)
{
    // Clearing both events first keeps repeated calls from stacking handlers, which would treat
    // one departure as several.
    gear.OnAvatarPlaced.RemoveAll(this);
    gear.OnAvatarRemoved.RemoveAll(this);
    gear.OnAvatarRemoved.Add(this, &Self::OnAvatarRemovedFromGear);
}

void SkateRampController::AwaitRider(RideableGearController& gear)
{
    gear.OnAvatarPlaced.RemoveAll(this);
    gear.OnAvatarPlaced.Add(this, &Self::ReadyOnSkateboard);
}

bool SkateRampController::IsReady(const SavableAvatar& avatar) const
{
    return std::ranges::find(readyAvatars, &avatar, &Ref<SavableAvatar>::Get) != readyAvatars.end();
}

void SkateRampController::AddReady(SavableAvatar& avatar)
{
    // Keeps one entry and one subscription per avatar, however often it is announced.
    if (IsReady(avatar))
        return;
    avatar.GetAnimationController()->OnAnimationStart.Subscribe({this, &Self::OnAnimationStart}, 0);
    readyAvatars.emplace_back(avatar);
}

/// False if the avatar was not ready.
bool SkateRampController::RemoveReady(SavableAvatar& avatar)
{
    // Harmless for an avatar that was not waiting: the list stays as it is and the result is
    // false, which callers use to tell waiting riders from the rest.
    avatar.GetAnimationController()->OnAnimationStart.Unsubscribe({this, &Self::OnAnimationStart});
    return std::erase(readyAvatars, &avatar) > 0;
}

// Turns a waiting rider into a riding one. The event names the animation but not who plays it, so
// the avatar is looked up among the waiting ones by what is active on them.
void SkateRampController::OnAnimationStart(AnimationData& animation, engine::TrackEntry&, bool)
{
    if (!rampAnimationData->IsStartAnimation(animation))
        return;
    const auto starter = std::ranges::find_if(readyAvatars, [&](const Ref<SavableAvatar>& avatar) {
        return avatar && avatar->GetAnimationController()->IsAnimationActive(animation);
    });
    if (starter == readyAvatars.end())
        return engine::LogError("No avatar found in readyAvatars that is playing the started animation.");
    // Bound before RemoveReady, because erasing from readyAvatars invalidates the iterator.
    SavableAvatar& avatar = **starter;
    RemoveReady(avatar);
    StartRide(avatar, 0);
}

// Leaving

void SkateRampController::OnAvatarRemovedFromGear(RideableGearController& gear, SavableAvatar& avatar)
{
    gear.OnAvatarRemoved.RemoveAll(this);
    // A rider who was only waiting leaves the gear on the edge, ready for the next person. One who
    // was riding falls through: the ride ends and the gear looks for a new place.
    if (RemoveReady(avatar))
        return AwaitRider(gear);
    if (Ride* ride = RideOf(&avatar))
        ride->StopInteraction();
    if (!gear.GetItemBase().DestroyCallbackAdded())
        gear.GetItemBase().FindNewPlacement();
}

// Undoes whatever state the item had on the ramp. It uses GetRemovalData because GetPlacementData
// would turn away a rollerblader who is waiting or riding, exactly the one to be cleaned up.
void SkateRampController::OnItemRemoved(ItemBase& item)
{
    const std::optional<PlacementData> data = GetRemovalData(item);
    if (!data)
        return;
    if (data->gear) {
        data->gear->OnAvatarPlaced.RemoveAll(this);
        data->gear->OnAvatarRemoved.RemoveAll(this);
    }
    if (!data->avatar)
        return;
    // Looked up before stopping, as RideOf finds only rides in use; the pointer is needed again
    // below to choose which animations to stop.
    Ride* ride = RideOf(data->avatar);
    if (ride)
        ride->StopInteraction();
    const bool wasReady = RemoveReady(*data->avatar);
    if (!data->gear)
        return;

    AnimationController& controller = *data->avatar->GetAnimationController();
    data->gear->SetCustomWalkCycles();
    // After a ride every animation is stopped, after waiting only the ready idle. A skateboarder
    // who did neither keeps what is playing.
    if (ride)
        controller.StopAllAnimations();
    else if (const AnimationData* idle = rampAnimationData->GetReadyIdleAnimation(Skateboard); idle && wasReady)
        controller.StopAnimation(*idle, true);
}

} // namespace VidorudIvode
