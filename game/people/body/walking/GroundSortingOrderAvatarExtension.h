#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/people/body/walking/AnimationCycle.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

class CharacterWalkController;
class DragActionGroundSortingOrder;

/// A place on a pushed item where a grown-up walks along.
struct PlacementAvatar {
    engine::Ref<ItemsContainer> avatarContainer;
    std::vector<AnimationCycle> customWalkCycleFront;
    std::vector<AnimationCycle> customWalkCycleBackwards;
    bool invertedWalk = false; // false: forward is to the left

    void SetCustomWalkCycle(bool isMovingRight, DragController& mover);
    void RemoveCustomWalkCycle(DragController& mover);
    void Fields(engine::FieldVisitor& f);

    engine::Ref<CharacterWalkController> walker; // of the avatar that has this place's cycles now
};

/// Makes the grown-ups on an item walk, forward or backward, while it is pushed over the floor.
class GroundSortingOrderAvatarExtension final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Destroyed() override { OnActionStop(); }

private:
    void OnActionStart() { lastX = GetTransform().Position().x; }
    void OnActionUpdate();
    void OnActionStop();

    engine::Ref<DragController> selfDragController;
    engine::Ref<DragActionGroundSortingOrder> action;
    std::vector<PlacementAvatar> placementAvatar;

    bool isMovingRight = false;
    bool isMoving = false;
    float lastX = 0;
};

} // namespace VidorudIvode
