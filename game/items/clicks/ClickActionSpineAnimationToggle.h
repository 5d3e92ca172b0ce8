#pragma once

#include "engine/scene/Component.h"

#include <string>
#include <vector>

namespace engine {
class ParticleSystem;
}

namespace VidorudIvode {

class AnimationsController;
class ClickActionStateChanger;

/// Animates a machine that runs in every state but 0, with start, loop and end clips. The start and end clips are
/// skipped if the player did not cause the change.
class AnimationToggleBase : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

protected:
    virtual std::vector<engine::Ref<AnimationsController>> Controllers() const = 0;
    virtual bool BeginsAnywhere() const { return false; } // random loop start, so fans are not in sync

private:
    void OnClickStateChanged(int state, bool playerClicked);
    void Run(AnimationsController& controller, bool playerClicked);
    void Rest(AnimationsController& controller, bool playerClicked);

    std::vector<engine::Ref<engine::ParticleSystem>> particles;
    std::string animationReference; // the loop clip
    engine::Ref<ClickActionStateChanger> clickActionStateChanger;
    bool hasIdleAnim = false;
    std::string idleAnim;
    bool hasStartAnim = false; // also enables endAnim
    std::string startAnim;
    std::string endAnim;
};

class ClickActionSpineAnimationToggle final : public AnimationToggleBase {
public:
    AnimationsController* GetAnimationsController() const { return animationsController.Get(); }
    void Fields(engine::FieldVisitor& f) override;

protected:
    std::vector<engine::Ref<AnimationsController>> Controllers() const override { return {animationsController}; }
    bool BeginsAnywhere() const override { return randomizeStartTime; }

private:
    engine::Ref<AnimationsController> animationsController;
    bool randomizeStartTime = false;
};

class ClickActionMultipleSpineAnimationToggle final : public AnimationToggleBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    std::vector<engine::Ref<AnimationsController>> Controllers() const override { return animationsControllers; }

private:
    std::vector<engine::Ref<AnimationsController>> animationsControllers;
};

} // namespace VidorudIvode
