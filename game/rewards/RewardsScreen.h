#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"

#include <string>

namespace engine {
class Text;
}

namespace VidorudIvode {
class AnimationsController;
}

namespace RewardsStation {

ENGINE_ENUM(ScreenState, None, Idle, ShotsAmount, GoldenShot, Congrats)

/// The station's big screen. A show plays its start clip, loops, and plays its end clip before the next begins.
class RewardsScreen final : public engine::Component {
public:
    /// Congrats goes on to ShotsAmount by itself.
    void UpdateScreenState(ScreenState state);

    void Fields(engine::FieldVisitor& f) override;

private:
    std::string EndClipOf(ScreenState state) const;
    void PlayCurrentShow();
    template <ScreenState State>
    void Test()
    {
        UpdateScreenState(State);
    }

    std::string idleStartAnim;
    std::string idleLoopAnim;
    std::string idleEndAnim;
    std::string amountStartAnim;
    std::string amountLoopAnim;
    std::string amountEndAnim;
    std::string goldenShotStartAnim;
    std::string goldenShotLoopAnim;
    std::string goldenShotEndAnim;
    std::string congratsAnim;
    engine::Ref<engine::Text> amountText;
    engine::Ref<VidorudIvode::AnimationsController> animControl;

    ScreenState currentState = ScreenState::None;
};

} // namespace RewardsStation
