#pragma once

#include "game/people/animation/Forward.h"
#include "game/people/hands/Forward.h"
#include "game/placement/PlacementBase.h"

namespace VidorudIvode {

/// The mouth as a drop target. It keeps nothing: a hand takes the item and plays its mouth animation.
class MouthPlacement final : public PlacementBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    Vec2 GetPlacePos(ItemBase& item) const override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<AvatarItemsController> avatarItemsController;
    engine::Ref<AnimationController> animationController;
    engine::Ref<HandPlacement> handPlacement; // the left hand
};

} // namespace VidorudIvode
