#pragma once

#include "game/people/animation/data/AnimationActionBase.h"

namespace VidorudIvode {

// Animation actions on the item that the animation is about. Most do nothing without one.

/// Sets the item's state, as if by code and not by a tap.
class AnimationActionChangeState final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
    void Fields(engine::FieldVisitor& f) override;

private:
    int state = 0;
};

/// Turns the item to face the other way.
class AnimationActionInvertDirection final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
};

/// Plays the item's placed-in-hand clip again.
class AnimationActionPlayAnimationOnPlacedInHand final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
};

/// Plays the ending clip of the item, or else of the avatar's seat.
class AnimationActionPlayItemEndingAnimation final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
};

/// Plays the start and loop clips of the item, or else of the avatar's seat.
class AnimationActionPlayItemLoopingAnimation final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
};

/// Returns the avatar to the item's animation that persists through drags, if the item is still held.
class AnimationActionPlayItemPersistentAnimation final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
};

/// Starts the item's particles.
class AnimationActionPlayParticles final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
};

/// Stops the item's particles.
class AnimationActionStopParticles final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
};

/// Shows or hides the whole item.
class AnimationActionSetItemActive final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
    void Fields(engine::FieldVisitor& f) override;

private:
    bool setActive = false;
};

/// Switches the item's random toggle off, or to a new random state.
class AnimationActionSetRandomStateToggle final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
    void Fields(engine::FieldVisitor& f) override;

private:
    bool shouldReset = false;
};

} // namespace VidorudIvode
