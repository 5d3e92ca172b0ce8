/*
 * Takes avatars into the bar's row, one flight at a time. CanInteractWith checks that there is
 * room, StartAction opens a gap and remembers the avatar as arriving, and GetPlacePos gives the
 * spot it flies to. When the container reports the item placed, OnLanded tidies the avatar and
 * raises OnAvatarAdded with its index. The shared state is arriving and placementIndex: OpenGap
 * computes the index and the later steps rely on it, so a second avatar, or one that leaves the
 * row, first makes the one in flight land.
 */
#include "game/people/bar/AvatarSelectionPlacement.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/core/names/TrackName.h"
#include "game/items/ItemBase.h"
#include "game/items/ItemDraggable.h"
#include "game/people/SavableAvatar.h"
#include "game/people/StringExtensions.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/data/AnimationSettings.h"
#include "game/people/bar/AvatarLimitPopup.h"
#include "game/people/bar/AvatarPoolController.h"
#include "game/people/bar/AvatarSelectionManager.h"
#include "game/people/bar/AvatarSelectionSpawner.h"
#include "game/people/bar/PagesController.h"
#include "game/people/body/AvatarPlaceholder.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/reactions/ItemMarkers.h"
#include "game/placement/MakingRoom.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/targets/PlacementInLine.h"

#include <algorithm>
#include <vector>

using engine::Ref;

namespace VidorudIvode {

namespace {

AvatarSelectionManager& Manager() { return *AvatarSelectionManager::Instance(); }

/// True while a toddler on their arm makes room for another.
bool IsAboutToCarry(const Ref<SavableAvatar>& avatar)
{
    return std::ranges::any_of(avatar->GetAllPlacements(),
                               [](const PlacementBase* arm) { return MakingRoom::IsGoingOnAt(*arm); });
}

void DropWhatCannotTravel(SavableAvatar& avatar)
{
    AnimationController& animations = *avatar.GetAnimationController();
    AvatarItemsController& hands = *avatar.ItemController();
    // A drop animation that is still under way is cut short: the held items are dropped at once,
    // and then the track is stopped.
    if (animations.IsPlayingAnimationOfType<AnimationSettingDropItemFromCharacterSelection>()) {
        hands.DropHeldItems();
        animations.StopAnimation(TrackName::Item, true);
    }
    for (ItemsContainer* hand : hands.HandContainers()) {
        // Takes out the first item in each hand that has the blocking action. The list is a local
        // vector, so the found entry stays valid while the hand changes.
        const std::vector<ItemBase*> inside = hand->GetAllItemsInside(false);
        if (const auto unwelcome =
                std::ranges::find_if(inside, &ItemBase::HasActionOfType<ActionBlockHandPlacementInSelection>);
            unwelcome != inside.end())
            hands.RemoveItemFromHand(**unwelcome);
    }
}

} // namespace

void AvatarSelectionPlacement::Fields(engine::FieldVisitor& f)
{
    PlacementInLine::Fields(f);
    f("avatarPoolController", avatarPoolController);
}

void AvatarSelectionPlacement::Created()
{
    PlacementInLine::Created();
    GetItemsContainer()->OnItemPlaced.Add(this, &AvatarSelectionPlacement::OnLanded);
    GetItemsContainer()->OnItemRemoved.Add(this, &AvatarSelectionPlacement::OnLeft); // before all other handlers
}

bool AvatarSelectionPlacement::CanInteractWith(ItemBase& item) const
{
    if (!item.Get<SavableAvatar>() || !Manager().Data())
        return false;
    // The avatar in flight counts towards its own kind only. With 32 created avatars and a created
    // one arriving, 32 + 1 <= 33 lets another in; with 33 the sum is 34 and it is refused. For the
    // others 38 + 0 < 39 passes, and 38 + 1 does not.
    const int own = arriving ? StringExtensions::IsPlayerCreatedCharacter(arriving->InstanceID()) : 0;
    const int other = arriving ? 1 - own : 0;
    if (StringExtensions::IsPlayerCreatedCharacter(item.InstanceID())
            ? Manager().CreatedAvatarsCount() + own <= MAX_CREATED_CHARS_COUNT
            : Manager().NPCAvatarsCount() + other < MAX_NPC_AVATARS)
        return PlacementInLine::CanInteractWith(item);
    AvatarSelectionSpawner::Instance()->GetAvatarLimitPopup().ActivatePopup();
    return false;
}

void AvatarSelectionPlacement::StartAction(ItemBase& item)
{
    // Must run before arriving is replaced: it lands the avatar that was still in flight, and
    // would otherwise take the new item for that one.
    OpenGap(item);
    arriving = item.As<ItemDraggable>();
    CustomScale = AvatarSelectionManager::AVATAR_SCALE_IN_CONTAINER_FLOAT;
    PlacementInLine::StartAction(item);
}

void AvatarSelectionPlacement::OpenGap(const ItemBase& item)
{
    // The earlier avatar lands while placementIndex is still its own; the new index is set further
    // down.
    LandNow();
    if (!MakingRoom::IsGoingOn()) // else the page must stay: it shows whose arm the child leaves for another
        Manager().TryOpenCorrectAvatarsPage(item.InstanceID());
    // The indexes compared with placementIndex below have to run from left to right.
    avatarPoolController->SortUsedAvatarsByPosition();

    const std::vector<Ref<SavableAvatar>>& row = avatarPoolController->UsedAvatars();
    const auto toTheLeft = std::ranges::count_if(row, [&](const Ref<SavableAvatar>& avatar) {
        return avatar->GetTransform().Position().x < item.GetTransform().Position().x;
    });
    // Capped at the last place of a page: with five places and five avatars to the left, the index
    // is 4, not 5.
    placementIndex = std::min(static_cast<int>(toTheLeft), PagesController::AvatarsPerPage() - 1);
    // A full row gives up its last avatar that is not about to carry another. If all of them are,
    // none goes.
    if (std::ssize(row) >= PagesController::AvatarsPerPage())
        if (const auto last = std::find_if_not(row.rbegin(), row.rend(), IsAboutToCarry); last != row.rend())
            avatarPoolController->ReturnAvatarToPool(**last);

    // The newcomer is counted too. With four avatars and placementIndex 2, those at 0 and 1 keep
    // their index, those at 2 and 3 move to 3 and 4, and the total is 5.
    const int total = static_cast<int>(row.size()) + 1;
    for (const Ref<SavableAvatar>& avatar : row) {
        const int index = avatarPoolController->GetUsedAvatarIndex(*avatar);
        Manager().SetAvatarPosition(index < placementIndex ? index : index + 1, *avatar, total, true);
    }
}

engine::Vec2 AvatarSelectionPlacement::GetPlacePos(ItemBase&) const
{
    // The avatar is not among the used ones yet, hence the extra one. OpenGap and OnLanded count
    // the same way; if they differed, the avatar would fly past its gap.
    return Manager().GetCenteredAvatarPosition(placementIndex,
                                               static_cast<int>(avatarPoolController->UsedAvatars().size()) + 1);
}

void AvatarSelectionPlacement::LandNow()
{
    if (!arriving)
        return;
    // Held by reference, so that the steps below still have the item when OnLanded clears
    // arriving.
    ItemDraggable& item = *arriving;
    item.StopActivePlacementInteraction();
    item.OnItemBeingPlaced(GetPlacementReactionData(0, true));
    GetItemsContainer()->FinishPlacementToContainer(item);
}

void AvatarSelectionPlacement::OnLanded(ItemBase& item)
{
    // No StartAction has run for this item, so its gap and index are made now, after any other
    // avatar in flight has landed.
    if (arriving != item.As<ItemDraggable>()) // a save has put a dragged avatar back
        OpenGap(item);
    arriving = nullptr;

    SavableAvatar& avatar = *item.Get<SavableAvatar>();
    DropWhatCannotTravel(avatar); // first: the record must not list it
    avatar.GetInChildren<AvatarPlaceholder>()->SetScale(AvatarSelectionManager::AVATAR_SCALE_IN_CONTAINER);
    Manager().SetAvatarPosition(placementIndex, avatar,
                                static_cast<int>(avatarPoolController->UsedAvatars().size()) + 1, false);
    // Raised last, when the avatar has its final items, scale and position.
    OnAvatarAdded(placementIndex, avatar);
}

void AvatarSelectionPlacement::OnLeft(ItemBase& item)
{
    // An avatar that is taken out again has no flight to finish, so it is forgotten first and
    // LandNow does nothing. When another one leaves, the avatar in flight lands at once.
    if (arriving == item.As<ItemDraggable>())
        arriving = nullptr;
    LandNow();
}

} // namespace VidorudIvode
