/*
 * Takes avatars out of an item's listed containers when the item itself is put somewhere. Both
 * components end in DropAvatars, which shuts the carrier, walks the containers and sends each
 * avatar to look for a new place. ActionOnPlaceDropAvatar is told of the receiver by its caller
 * and spares whitelisted ones, while DropAvatarIfPlacedOnOtherAvatarChain listens to its item's
 * OnItemPlaced and acts only if an avatar is found further up the chain of containers.
 */
#include "game/items/actions/ActionOnPlaceDropAvatar.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemIDMapper.h"
#include "game/people/animation/AnimationController.h"
#include "game/placement/PlacementReactionData.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/floor/FloorPlacement.h"

#include <algorithm>
#include <optional>
#include <set>

using engine::Ref;

namespace VidorudIvode {

namespace {

/// Drops the avatars in the containers of `carrier`, blocking it from taking them back: at `target`, or where they are.
void DropAvatars(ItemBase& carrier, const std::vector<Ref<ItemsContainer>>& containers, engine::Object& dropper,
                 std::optional<engine::Vec2> target)
{
    // Stays on for the whole loop, so that no avatar dropped early lands back in the carrier while
    // others are still being moved.
    carrier.AddDisableState(ItemDisableType::DisableInteractions, dropper);
    for (const Ref<ItemsContainer>& container : containers) {
        if (!container) {
            engine::LogWarning("Container is null in {}", dropper.Name());
            continue;
        }
        // The loop runs over a copy, because giving an avatar a new place can take it out of this
        // container.
        for (const Ref<ItemBase>& item : container->GetItemsCopy()) {
            auto* avatar = item && item->IsAvatar() ? item->As<ItemDraggable>() : nullptr;
            if (!avatar)
                continue;
            if (auto* controller = avatar->Get<AnimationController>()) // first: its new place may be a seat too
                controller->StopAnimation(TrackName::PoseLower, true);
            const engine::Vec2 place = avatar->GetTransform().Position().XY();
            // Without a target the search starts and ends at the avatar's own position.
            avatar->FindPlacementAtTargetPos(place, target.value_or(place));
        }
    }
    carrier.RemoveDisableState(ItemDisableType::DisableInteractions, dropper);
}

} // namespace

void ActionOnPlaceDropAvatar::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("containers", containers);
    f("hasWhitelist", hasWhitelist);
    f("whitelist", whitelist);
}

bool ActionOnPlaceDropAvatar::IsWhitelisted(ItemBase& receiver) const
{
    // With the flag off or no whitelist set, no receiver is exempt.
    return hasWhitelist && whitelist && whitelist->IsMatchingID(receiver);
}

bool ActionOnPlaceDropAvatar::CanAddAvatar(const ItemsContainer* into) const
{
    // Containers that are not listed stay open to avatars wherever the item is.
    if (std::ranges::count(containers, into, &Ref<ItemsContainer>::Get) == 0)
        return true;
    // A listed container is open while the item lies in no container, or in one whose item is
    // whitelisted. A parent container without an item of its own keeps it shut.
    const ItemsContainer* container = selfItem->GetParentContainer();
    return !container || (container->SelfItem() && IsWhitelisted(*container->SelfItem()));
}

void ActionOnPlaceDropAvatar::TryDropAvatar(ItemBase& receiver)
{
    if (IsWhitelisted(receiver))
        return;
    const auto* floor = receiver.GetObject().GetInChildren<FloorPlacement>();
    std::optional<engine::Vec2> place; // before the carrier they would hide who rides in it
    // With no floor or no step-off point, the place stays empty and each avatar looks for one from
    // where it is.
    if (floor && floor->StepOff())
        place = floor->StepOff()->GetTransform().Position().XY();
    receiver.AddDisableState(ItemDisableType::DisableInteractions, GetObject());
    DropAvatars(*selfItem, containers, GetObject(), place);
    receiver.RemoveDisableState(ItemDisableType::DisableInteractions, GetObject());
}

void DropAvatarIfPlacedOnOtherAvatarChain::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("containers", containers);
}

void DropAvatarIfPlacedOnOtherAvatarChain::Validate()
{
    // An item that is already set is kept; the parents are searched only for an empty field.
    if (!selfItem)
        selfItem = GetInParents<ItemBase>();
}

void DropAvatarIfPlacedOnOtherAvatarChain::Created()
{
    selfItem->OnItemPlaced.Add(this, &DropAvatarIfPlacedOnOtherAvatarChain::OnItemPlaced);
}

bool DropAvatarIfPlacedOnOtherAvatarChain::IsHeldByAvatar() const
{
    // Remembers the containers passed, so that a chain leading back into itself ends the walk at
    // the first repeat instead of looping forever.
    std::set<const ItemsContainer*> visited;
    for (const ItemsContainer* at = selfItem->GetParentContainer(); at && visited.insert(at).second;
         at = at->GetParentContainer())
        if (at->SelfItem() && at->SelfItem()->IsAvatar())
            return true;
    return false;
}

void DropAvatarIfPlacedOnOtherAvatarChain::OnItemPlaced(PlacementReactionData&)
{
    // A true result means the walk had at least one container, so the parent used for the target
    // exists. That is the direct container, even if the avatar is several steps up.
    if (IsHeldByAvatar())
        DropAvatars(*selfItem, containers, GetObject(), selfItem->GetParentContainer()->GetTransform().Position().XY());
}

} // namespace VidorudIvode
