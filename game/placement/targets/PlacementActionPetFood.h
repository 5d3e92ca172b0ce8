#pragma once

#include "game/placement/targets/PlacementSlotBase.h"

#include <vector>

namespace engine {
class ParticleSystem;
}

namespace VidorudIvode {

class AnimationsController;
class ItemResourceSO;

/// Where a pet is fed: its own mouth, or a bowl. Food that lands here is eaten. A pet eats the kinds in its diet, and
/// pet food that is of no kind.
class PlacementActionPetFood final : public PlacementSlotBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    /// Read from the pet's skeleton, so that it also ends when the clip is interrupted.
    bool IsEating() const;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    bool IsInDiet(const ItemBase& food) const;
    AnimationsController* FindPet(const ItemBase* food = nullptr) const; // one that eats it, if given
    void OnPutDown(PlacementReactionData& reaction);
    void FeedFromInside();
    void Eat(ItemBase& food);

    engine::Ref<AnimationsController> petAnimController;
    std::vector<engine::Ref<ItemResourceSO>> diet;
    engine::Ref<engine::ParticleSystem> crumbs; // of food that brings none
    /// A bowl has no pet of its own, and feeds the nearest one in a box of this size. A pet looks for a bowl in
    /// another.
    Vec2 petReach;
};

} // namespace VidorudIvode
