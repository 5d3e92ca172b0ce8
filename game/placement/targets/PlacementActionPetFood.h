#pragma once

#include "game/placement/targets/PlacementSlotBase.h"

namespace VidorudIvode {

class AnimationsController;

/// Where a pet is fed: its own mouth, or a bowl. Food that lands here is eaten.
class PlacementActionPetFood final : public PlacementSlotBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    /// Read from the pet's skeleton, so that it also ends when the clip is interrupted.
    bool IsEating() const;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    AnimationsController* FindPet() const;
    void Eat(ItemBase& food);

    engine::Ref<AnimationsController> petAnimController;
    Vec2 petReach; // a bowl has no pet of its own, and feeds the nearest one in a box of this size
};

} // namespace VidorudIvode
