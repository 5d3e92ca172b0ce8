#pragma once

#include "engine/skeleton/Forward.h"
#include "game/items/Forward.h"
#include "game/items/clicks/ClickActionBase.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class AnimationsController;
class ClickActionSpawn;

/// Plays one clip on track 0 for each tap, then the idle clip or nothing.
class ClickActionPlaySpineAnimationOnce final : public ClickActionBase {
public:
    void PlayItemAnimation();
    bool HasIdleAnim() const { return hasIdleAnim; }

    void Fields(engine::FieldVisitor& f) override;

protected:
    void CancelClickAction() override;
    void ExecuteClickAction() override { PlayItemAnimation(); }

private:
    void ResetAnimation();

    engine::Ref<engine::Skeleton> skeletonAnimation;
    bool hasIdleAnim = false;
    std::string idleAnim;
    std::string clickAnim;
    bool resetClickAnimOnCancel = true;
};

/// Plays one of several clips on track 0 for each tap, in turn or at random.
class ClickPlaySpineAnim final : public ClickActionBase {
public:
    engine::Event<> OnAnimationFinished; // when the clip of a tap has ended, unless something else replaced it

    /// The clip at that index, modulo their number. Nothing follows it.
    void PlayCustomAnimation(int index);

    void Fields(engine::FieldVisitor& f) override;

protected:
    void CancelClickAction() override;
    void ExecuteClickAction() override;

private:
    bool HasAnimations() const;
    bool IsUsedByAvatar() const;
    const std::string& NextAnimation();
    void ReturnToRest(float mixDuration);

    engine::Ref<AnimationsController> animController;
    std::vector<std::string> clickAnimations;
    bool playAnimationsSequentially = false;
    engine::Ref<ClickActionSpawn> spawner; // optional: the clip shows what it dispenses next, one for each template
    bool returnToIdle = false;
    bool returnToEmpty = false;
    bool allowDisableIfAvatarIsUsingItem = true; // false: taps are ignored while an avatar is in the item
    engine::Ref<ItemBase> itemBase;
    std::string idleAnimation;
    bool finishesBeforeNext = false; // taps are ignored while the clip of an earlier one plays

    int currentAnimIndex = 0;
    bool isPlaying = false;
};

} // namespace VidorudIvode
