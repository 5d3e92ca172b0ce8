#pragma once

#include "game/people/animation/data/AnimationActionBase.h"
#include "game/people/animation/data/AnimationData.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

// Animation actions that move the avatar to another place.

/// Moves the avatar to the nearest other seat of its furniture that has an animation. If no seat has it, the avatar is
/// set down where the furniture stands.
class AnimationActionChangeAvatarPlacement final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
    void Fields(engine::FieldVisitor& f) override;

private:
    bool HasAnimation(PlacementBase& seat) const;

    engine::Ref<AnimationData> findAnimation;
    bool playEndingAnimation = false;
    std::vector<TrackName> tracksToStop;
};

/// Sets a sitting avatar down on its feet, `offset` units lower.
class AnimationActionStandUpFromSitState final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
    void Fields(engine::FieldVisitor& f) override;

private:
    float offset = 1;
};

} // namespace VidorudIvode
