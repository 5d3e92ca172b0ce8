/*
 * Keeps the animation of avatars on some placements in step with a state changer: state 1 plays it
 * and state 0 stops it. Two events drive this, a change of state for the people already there and
 * a placed item for a newcomer.
 */
#include "game/items/clicks/ToggleAnimationOnClickStateChange.h"

#include "engine/reflection/Fields.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/data/AnimationData.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"

using engine::Ref;

namespace VidorudIvode {

void ToggleAnimationOnClickStateChange::Fields(engine::FieldVisitor& f)
{
    f("animationData", animationData);
    f("placements", placements);
    f("clickActionStateChanger", clickActionStateChanger);
}

void ToggleAnimationOnClickStateChange::Started()
{
    // Without both references nothing is subscribed, so the handlers can use animationData without
    // a check.
    if (!animationData || !clickActionStateChanger)
        return;
    clickActionStateChanger->OnClickStateChanged.Add(this, &ToggleAnimationOnClickStateChange::OnClickStateChanged);
    // The changer may have raised its own start event before this subscription, so the current
    // state is applied by hand.
    OnClickStateChanged(clickActionStateChanger->CurrentState(), false);
    for (const Ref<PlacementBase>& placement : placements)
        if (placement)
            placement->OnItemPlaced.Add(this, &ToggleAnimationOnClickStateChange::OnItemPlaced);
}

std::vector<AnimationController*> ToggleAnimationOnClickStateChange::People() const
{
    // Gathered anew on each change, so nobody who has left is kept. Placements without a
    // container, items that are not avatars and avatars without an AnimationController are passed
    // over.
    std::vector<AnimationController*> people;
    for (const Ref<PlacementBase>& placement : placements)
        if (ItemsContainer* container = placement ? placement->GetItemsContainer() : nullptr)
            for (const ItemBase* item : container->GetAllItemsInside(false))
                if (auto* animations = item->IsAvatar() ? item->Get<AnimationController>() : nullptr)
                    people.push_back(animations);
    return people;
}

void ToggleAnimationOnClickStateChange::OnClickStateChanged(int state, bool)
{
    // Other states leave the people as they are: going from 1 to 2 lets the animation run on, and
    // a later 0 stops it.
    if (state != 0 && state != 1)
        return;
    for (AnimationController* person : People())
        if (state == 1)
            person->PlayAnimation(*animationData);
        else if (person->IsAnimationActive(*animationData))
            person->StopAnimation(*animationData, true);
}

void ToggleAnimationOnClickStateChange::OnItemPlaced(ItemBase& item)
{
    // Covers avatars who arrive while the state is already 1, since no state change will follow to
    // start them.
    auto* person = item.IsAvatar() ? item.Get<AnimationController>() : nullptr;
    if (person && clickActionStateChanger && clickActionStateChanger->CurrentState() == 1)
        person->PlayAnimation(*animationData);
}

} // namespace VidorudIvode
