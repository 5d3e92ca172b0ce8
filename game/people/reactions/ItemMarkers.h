#pragma once

#include "game/items/actions/FlagActions.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class AnimationsController;

/// Avatars in the avatar bar do not hold it.
class ActionBlockHandPlacementInSelection final : public FlagAction {};

/// Hands do not reach for it.
class ActionDisableItemSeekAnimation final : public FlagAction {};

/// One clip of the item, which the "play_item_anim" event of an avatar plays.
class ActionPlayItemSpineAnimation final : public FlagAction {
public:
    void PlayItemAnimation();
    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<AnimationsController> animController;
    std::string itemAnimation;
};

/// Clips of the item, chosen by index.
class ActionPlaySpineAnimationFromEvent final : public FlagAction {
public:
    /// The index wraps around.
    void PlayCustomAnimation(size_t index);
    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<AnimationsController> animController;
    std::vector<std::string> animations;
};

} // namespace VidorudIvode
