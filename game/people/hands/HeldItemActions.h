#pragma once

#include "game/items/ItemBase.h"
#include "game/items/actions/ItemAnimationActions.h"
#include "game/people/animation/data/AnimationData.h"

namespace engine {
class Template;
}

namespace VidorudIvode {

/// Plays a clip of the item whenever it lands in an avatar's hand, or starts out there.
class ActionPlayAnimationOnPlacedInHand final : public ActionSpineAnimationBase {
public:
    void TryPlayPlacedInHandAnimation();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override { TryPlayPlacedInHandAnimation(); }

private:
    std::string placedInHand;
    bool loop = false;
};

/// Loops a clip of the item for as long as a hand holds it.
class ActionHandPlacementSpineAnimation final : public FlagAction {
public:
    void StartAnimation();
    void StopAnimation();

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<AnimationsController> animationController;
    std::string handAnimation;
};

/// Makes an object at a hand when the avatar's animation asks for it: a soap bubble, a puff of stars.
class ActionSpawnItemWorldSpace final : public FlagAction {
public:
    ENGINE_NESTED_ENUM(SpawnPosition, LeftHand, RightHand)

    void SpawnItem(const AvatarItemsController& hands);

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::Template> spawnItemPrefab;
    SpawnPosition spawnPosition = SpawnPosition::LeftHand;
    bool shouldRenderItemInFront = false;
    bool randomOffset = false;
    engine::Vec2 spawnOffset;
    engine::Vec2 randomRangeX; // min and max
    engine::Vec2 randomRangeY;
};

/// Takes the avatar animations that another item offers.
class ActionReceiveAnimationsBase : public FlagAction {
public:
    void ReceiveAnimation(const AnimationData::List& animations);
};

/// Offers avatar animations to the item that it meets.
class ActionProvideAnimationsBase : public ActionBase {
public:
    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& other) override;
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

protected:
    virtual bool CanInteractWithExtended(ItemBase&) const { return true; }

private:
    bool allowOnlyByType = false;
    std::vector<ItemType> allowTypes;
    std::vector<engine::Ref<AnimationSet>> animationSets;
    AnimationData::List specificInteractionAnimations;
    AnimationData::List allInteractionAnimations;
};

} // namespace VidorudIvode
