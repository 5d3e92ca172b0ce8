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

/// Runs a machine in every state but the first: it starts up, loops, and runs down again. When the
/// player did not switch it, it runs or stands still at once.
class SpineAnimationToggleBase : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

protected:
    virtual std::vector<engine::Ref<AnimationsController>> Controllers() const = 0;
    virtual bool BeginsAnywhere() const { return false; } // in the loop, so that not all fans turn alike

private:
    void OnClickStateChanged(int state, bool playerClicked);
    void Run(AnimationsController& controller, bool playerClicked);
    void Rest(AnimationsController& controller, bool playerClicked);

    std::vector<engine::Ref<engine::ParticleSystem>> particles;
    std::string animationReference; // the loop
    engine::Ref<ClickActionStateChanger> clickActionStateChanger;
    bool hasIdleAnim = false;
    std::string idleAnim;
    bool hasStartAnim = false; // and one for the end
    std::string startAnim;
    std::string endAnim;
};

class ClickActionSpineAnimationToggle final : public SpineAnimationToggleBase {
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

class ClickActionMultipleSpineAnimationToggle final : public SpineAnimationToggleBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    std::vector<engine::Ref<AnimationsController>> Controllers() const override { return animationsControllers; }

private:
    std::vector<engine::Ref<AnimationsController>> animationsControllers;
};

} // namespace VidorudIvode
