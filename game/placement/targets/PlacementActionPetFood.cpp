/*
 * Feeds pets through two kinds of slot: a mouth, which has its own animation controller, and a
 * bowl, which has none and searches for a pet nearby. Food placed in either goes to Eat, which
 * picks the pet, starts its eating clip and shrinks the food away. When the item itself is put
 * down, a bowl offers what it already holds, while a pet asks the bowls around it to do so.
 * Whether a pet is busy is read from its animation track, so there is no separate flag to keep in
 * step.
 */
#include "game/placement/targets/PlacementActionPetFood.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/time/Ease.h"
#include "game/animation/AnimationsController.h"
#include "game/core/IdHolderSO.h"
#include "game/food/ItemResourceSO.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemBase.h"
#include "game/items/actions/FlagActions.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"

#include <algorithm>
#include <vector>

using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr const char* PET_EAT_ANIMATION = "02_eating";
constexpr int kEatingTrack = 2;
constexpr float kSwallowSeconds = 0.1f;

/// The controller of a pet that is free to eat and has the clip for it.
AnimationsController* EaterOf(const engine::Collider& collider)
{
    const auto* item = collider.GetInParents<ItemBase>();
    if (!item || item->GetItemType() != ItemType::Pet || item->IsDragging())
        return nullptr;
    auto* controller = AutoSerializerItems::FindInItem<AnimationsController>(*item);
    return controller && controller->GetAnimationDuration(PET_EAT_ANIMATION) > 0 ? controller : nullptr;
}

bool IsBusy(AnimationsController& pet) { return pet.GetAnimationName(kEatingTrack) == PET_EAT_ANIMATION; }

} // namespace

void PlacementActionPetFood::Fields(engine::FieldVisitor& f)
{
    PlacementSlotBase::Fields(f);
    f("petAnimController", petAnimController);
    f("diet", diet);
    f("crumbs", crumbs);
    f("petReach", petReach);
    f.Getter("isEating", this, &PlacementActionPetFood::IsEating);
}

void PlacementActionPetFood::Created()
{
    PlacementSlotBase::Created();
    OnItemPlaced.Add(this, &PlacementActionPetFood::Eat);
    selfItem->OnItemPlaced.Add(this, &PlacementActionPetFood::OnPutDown);
}

bool PlacementActionPetFood::CanInteractWith(ItemBase& item) const
{
    // A mouth has to test its diet here, because FindPet returns its own controller whatever the
    // food. For a bowl, FindPet tests the diet of each pet in reach, so food that none of them
    // eats is refused.
    return (!petAnimController || IsInDiet(item)) && FindPet(&item) && !IsEating() &&
           PlacementSlotBase::CanInteractWith(item);
}

bool PlacementActionPetFood::IsInDiet(const ItemBase& food) const
{
    // The kind decides first: food whose kind is not in the diet is refused even if it carries
    // ActionPetFoodProvider.
    const ItemResourceSO* kind = food.ResourceCategory();
    return kind ? std::ranges::any_of(diet, [&](const auto& eaten) { return AreEqualAssets(eaten.Get(), kind); })
                : food.HasActionOfType<ActionPetFoodProvider>();
}

bool PlacementActionPetFood::IsEating() const
{
    AnimationsController* pet = FindPet();
    return pet && IsBusy(*pet);
}

/// Whichever of the two is brought to the other, a pet eats what its bowl holds.
void PlacementActionPetFood::OnPutDown(PlacementReactionData&)
{
    const ItemsContainer* place = selfItem->GetParentContainer();
    if (place && place->SelfItem() && place->SelfItem()->IsAvatar()) // in somebody's hands
        return;
    if (!petAnimController)
        return FeedFromInside();
    std::vector<engine::Collider*> around;
    engine::Physics::OverlapBox(around, placePos->GetTransform().Position().XY(), petReach);
    for (const engine::Collider* collider : around) {
        const auto* item = collider->GetInParents<ItemBase>();
        auto* bowl = item ? item->GetActionOfType<PlacementActionPetFood>() : nullptr;
        // Only bowls are asked. Another pet's mouth also has this component, but its controller is
        // set.
        if (bowl && !bowl->petAnimController)
            bowl->FeedFromInside();
    }
}

void PlacementActionPetFood::FeedFromInside()
{
    // Walks a copy of each item list, so food that leaves its container on the way does not upset
    // the loop. Once a pet has started on one piece, Eat returns early for that pet and the other
    // pieces stay where they are.
    for (const engine::Ref<ItemsContainer>& container : selfItem->GetContainers())
        for (const engine::Ref<ItemBase>& food : container->GetItemsCopy())
            if (food)
                Eat(*food);
}

AnimationsController* PlacementActionPetFood::FindPet(const ItemBase* food) const
{
    if (petAnimController)
        return petAnimController.Get();
    const Vec2 bowl = placePos->GetTransform().Position().XY();
    std::vector<engine::Collider*> around;
    engine::Physics::OverlapBox(around, bowl, petReach);
    std::erase_if(around, [&](const engine::Collider* collider) {
        // EaterOf comes first because it returns null when there is no item above the collider,
        // which makes the chained call after it valid.
        const auto* mouth = EaterOf(*collider)
                                ? collider->GetInParents<ItemBase>()->GetActionOfType<PlacementActionPetFood>()
                                : nullptr;
        return !mouth || (food && !mouth->IsInDiet(*food));
    });
    // The nearest is judged by the centre of the collider's bounds: with pets 1 and 3 units away,
    // the one at 1 eats. If none is left after the filter this gives end(), which must not be
    // dereferenced.
    const auto nearest = std::ranges::min_element(
        around, {}, [&](const engine::Collider* collider) { return Distance(collider->Bounds().Center(), bowl); });
    return nearest == around.end() ? nullptr : EaterOf(**nearest);
}

void PlacementActionPetFood::Eat(ItemBase& food)
{
    AnimationsController* pet = FindPet(&food);
    if (!pet || IsBusy(*pet))
        return;

    const auto* provider = food.GetActionOfType<ActionPetFoodProvider>();
    // A provider replaces the crumbs completely: if it has no particles, none fall.
    const engine::ParticleSystem* falling = provider ? provider->FoodParticlesOnEat() : crumbs.Get();
    if (falling)
        Copy(falling->GetObject(), placePos->GetTransform().Position(), placePos.Get());
    SoundSystem::PlayAt(provider ? provider->EatingAudioClip() : SoundSystem::AudioClipName::SFX_PetEatsTreat, *this);
    // The food is destroyed only when the shrinking ends, 0.1 seconds later, and the callback
    // holds it by reference, so it has to exist until then.
    food.AnimateScale({}, kSwallowSeconds, engine::Ease::Linear, [&food] { food.DestroyItem(true, true); });
    // Emptying the track at the end takes the clip's name off it, and with that IsBusy lets the
    // pet eat again.
    pet->SetAnimation(PET_EAT_ANIMATION, kEatingTrack).SetOnComplete(pet, [pet](engine::TrackEntry&) {
        pet->SetEmptyAnimation(kEatingTrack);
    });
}

} // namespace VidorudIvode
