#pragma once

#include "game/items/actions/FlagActions.h"
#include "game/people/animation/data/AnimationData.h"

#include <utility>
#include <vector>

namespace VidorudIvode {

/// On an item: the avatar that it is dragged over plays an animation meanwhile.
class ActionPlayCharacterAnimation final : public ActionBase {
public:
    bool CanInteractWith(ItemBase& avatar) const override;
    void StartAction(ItemBase& avatar) override;
    void StopAction(ItemBase& avatar) override;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<AnimationData> animationData;
};

/// On the avatar: plays and stops those animations.
class ActionPlayCharacterItemAnimationOnDragReceive final : public FlagAction {
public:
    bool CanInteractWith(ItemBase& other) const override;
    void PlayAnimation(AnimationData& data) const;
    void StopAnimation(const AnimationData& data) const;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<AnimationController> animationController;
};

/// On the avatar: opens its mouth for food that is held near it for a moment.
class ActionPlayFoodReachAnimation final : public ActionBase {
public:
    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& food) override;
    void StopAction(ItemBase& food) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    using FoodAndTween = std::pair<engine::Ref<ItemBase>, int>;

    void Reach();

    float delayAction = 0.35f;
    engine::Ref<AnimationController> animationController;
    engine::Ref<AnimationData> animationData;
    std::vector<FoodAndTween> delayTweenIds;
};

} // namespace VidorudIvode
