#pragma once

#include "game/items/actions/FlagActions.h"

#include <string>

namespace VidorudIvode {

class AnimationsController;

/// Base of actions that play a clip of their item's skeleton at some moment of their own.
class ActionSpineAnimationBase : public ActionBase {
public:
    bool CanInteractWith(ItemBase&) const override { return true; }
    void StartAction(ItemBase&) override {}
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;

protected:
    engine::Ref<AnimationsController> animController;
};

/// Plays a clip once each time the item is picked up.
class ActionPlayAnimationOnDragStart final : public ActionSpineAnimationBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnDraggingStarted();

    std::string onDragStartAnimation;
};

/// A start, loop and end clip that avatar animations and set pieces play on the item. Any may be empty.
class ActionPlayItemAnimation final : public FlagAction {
public:
    void StartLoopingAnimation();
    void StartEndingAnimation();

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<AnimationsController> animController;
    float endAnimationMixDuration = 0.25f;
    std::string startAnimation;
    std::string loopAnimation;
    std::string endAnimation;
};

} // namespace VidorudIvode
