#pragma once

#include "game/people/hands/HandPlacementBase.h"

namespace VidorudIvode {

/// Both arms, for items with an animation that is held with both hands. That animation plays for as long
/// as the item is here.
class BothHandsPlacement final : public HandPlacementBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    void TryPlayBigHoldAnimation(ItemBase& item, bool skipStart);
    bool IsAvatarPlacedInItemContainer(const ItemBase& item) const;

    void Created() override;

private:
    AnimationData* HoldAnimationOf(ItemBase& item) const;
    void OnItemPlacementStart(ItemBase& item, bool onSceneStart);
    void OnAnimationRemove(AnimationData& removed);
};

} // namespace VidorudIvode
