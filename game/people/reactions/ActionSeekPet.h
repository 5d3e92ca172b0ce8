#pragma once

#include "game/items/actions/FlagActions.h"
#include "game/people/animation/data/AnimationData.h"
#include "game/placement/Forward.h"

#include <string>

namespace engine {
class Skeleton;
}

namespace VidorudIvode {

/// On a pet: avatars reach for it, and its own clips go with being carried and petted.
class ActionSeekPet final : public ActionBase {
public:
    void PlayIdleAnimation() const { Loop(animIdle); }
    void GettingPetted() const { Loop(animGettingPetted); }
    void PlayHoldAnimation() const { Loop(animHoldIdle); }

    bool CanInteractWith(ItemBase& avatar) const override;
    void StartAction(ItemBase& avatar) override;
    void StopAction(ItemBase& avatar) override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void Loop(const std::string& clip) const;
    void OnItemPlaced(PlacementReactionData& reaction);

    engine::Ref<AnimationData> animationData; // the avatar's hold
    engine::Ref<engine::Skeleton> skeletonAnimation;
    std::string animGettingPetted;
    std::string animIdle;
    std::string animHoldStart;
    std::string animHoldIdle;
};

/// On the avatar: opens its arms for a pet that is dragged in front of it.
class ActionSeekPetReceiver final : public FlagAction {
public:
    void TryStartSeekAnimation(ItemBase& pet);
    void TryStopSeekAnimation();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    void StopSeekAnimation(float mixDuration) const;

    engine::Ref<AnimationController> animationController;
    engine::Ref<AnimationData> animationData;
    engine::Ref<ItemBase> followingItem;
};

} // namespace VidorudIvode
