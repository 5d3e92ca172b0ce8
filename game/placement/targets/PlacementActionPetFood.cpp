#include "game/placement/targets/PlacementActionPetFood.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/time/Ease.h"
#include "game/animation/AnimationsController.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemBase.h"
#include "game/items/actions/FlagActions.h"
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

} // namespace

void PlacementActionPetFood::Fields(engine::FieldVisitor& f)
{
    PlacementSlotBase::Fields(f);
    f("petAnimController", petAnimController);
    f("petReach", petReach);
    f.Getter("isEating", this, &PlacementActionPetFood::IsEating);
}

void PlacementActionPetFood::Created()
{
    PlacementSlotBase::Created();
    OnItemPlaced.Add(this, &PlacementActionPetFood::Eat);
}

bool PlacementActionPetFood::CanInteractWith(ItemBase& item) const
{
    return item.HasActionOfType<ActionPetFoodProvider>() && FindPet() && !IsEating() &&
           PlacementSlotBase::CanInteractWith(item);
}

bool PlacementActionPetFood::IsEating() const
{
    AnimationsController* pet = FindPet();
    return pet && pet->GetAnimationName(kEatingTrack) == PET_EAT_ANIMATION;
}

AnimationsController* PlacementActionPetFood::FindPet() const
{
    if (petAnimController)
        return petAnimController.Get();
    const Vec2 bowl = placePos->GetTransform().Position().XY();
    std::vector<engine::Collider*> around;
    engine::Physics::OverlapBox(around, bowl, petReach);
    std::erase_if(around, [](const engine::Collider* collider) { return !EaterOf(*collider); });
    const auto nearest = std::ranges::min_element(
        around, {}, [&](const engine::Collider* collider) { return Distance(collider->Bounds().Center(), bowl); });
    return nearest == around.end() ? nullptr : EaterOf(**nearest);
}

void PlacementActionPetFood::Eat(ItemBase& food)
{
    AnimationsController* pet = FindPet();
    const auto* provider = food.GetActionOfType<ActionPetFoodProvider>();
    if (!pet || !provider || IsEating())
        return;

    if (const engine::ParticleSystem* crumbs = provider->FoodParticlesOnEat())
        Copy(crumbs->GetObject(), placePos->GetTransform().Position(), placePos.Get());
    SoundSystem::PlayAt(provider->EatingAudioClip(), *provider);
    food.AnimateScale({}, kSwallowSeconds, engine::Ease::Linear, [&food] { food.DestroyItem(true, true); });
    pet->SetAnimation(PET_EAT_ANIMATION, kEatingTrack).SetOnComplete(pet, [pet](engine::TrackEntry&) {
        pet->SetEmptyAnimation(kEatingTrack);
    });
}

} // namespace VidorudIvode
