#pragma once

#include "engine/scene/Component.h"
#include "game/core/names/Forward.h"
#include "game/locations/manor/mimic/StateMachine.h"
#include "game/placement/Forward.h"

#include <functional>
#include <string>

namespace VidorudIvode {
class AnimationsController;
}

namespace MimicChest {

/// A living chest that trades food for rewards: Idle, OpenMouth, Eating, Reward, and Idle again. Its state is
/// not saved.
class MimicChestController final : public engine::Component {
public:
    void SetState(IState& state) { stateMachine.Set(state); }

    engine::Ref<IState> StateIdle;
    engine::Ref<IState> StateOpenMouth;
    engine::Ref<IState> StateEating;
    engine::Ref<IState> StateReward;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;
    void Update() override { stateMachine.Tick(); }

private:
    engine::Ref<VidorudIvode::PlacementBase> placement; // the mouth
    StateMachine stateMachine;
};

/// What the chest's states share.
class MimicChestState : public engine::Component, public IState {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    /// Plays a sound and a clip, and goes on when the clip has completed.
    void Perform(SoundSystem::AudioClipName sound, const std::string& clip, std::function<void()> then);

    engine::Ref<MimicChestController> controller;
    engine::Ref<VidorudIvode::AnimationsController> animControl;
};

} // namespace MimicChest
