#pragma once

#include "game/items/actions/FlagActions.h"

namespace engine {
class ParticleSystem;
}

namespace VidorudIvode {

class ClickActionStateChanger;

/// Spins its object in every state but 0, of a state changer or of whoever calls it.
class ActionSpin final : public engine::Component {
public:
    void OnStateChangedAction(int state, bool playerClicked);
    /// In state 1: stops and returns to the rest angle.
    void ResetRotation(int state, bool playerClicked);

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    static constexpr int INACTIVE_STATE = 0;
    static constexpr int ACTIVE_STATE = 1;

    void StartSpinning();

    bool shouldUseStateChanger = false;
    engine::Ref<ClickActionStateChanger> stateChanger;
    float spinDuration = 0; // of a full turn
    bool shouldLoop = false;

    int spinTweenId = -1;
};

/// Plays particles in every state but 0, or between a start and a stop from code.
class ActionPlayParticles final : public FlagAction {
public:
    void OnStateChangedAction(int state, bool) { SetPlaying(state != INACTIVE_STATE); }
    void StartAction(ItemBase&) override { SetPlaying(true); }
    void StopAction(ItemBase&) override { SetPlaying(false); }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    static constexpr int INACTIVE_STATE = 0;

    void SetPlaying(bool playing);

    bool shouldUseStateChanger = false;
    engine::Ref<ClickActionStateChanger> stateChanger;
    engine::Ref<engine::ParticleSystem> particles;
};

} // namespace VidorudIvode
