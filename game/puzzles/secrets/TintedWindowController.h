/*
 * Declares a puzzle that watches two separate groups, turning panes and doors, and shows a list of
 * objects for each; only the panes lead to the reward inherited from RewardPuzzleBase.
 */
#pragma once

#include "engine/core/Ref.h"
#include "engine/scene/Forward.h"
#include "game/puzzles/secrets/RewardPuzzleBase.h"

#include <vector>

namespace engine {
class FieldVisitor;
}

namespace VidorudIvode {

class ClickActionRotateStateChanger;
class DoorController;

/// A window of panes that turn. All turned right, they show a picture and release the reward.
class TintedWindowController final : public RewardPuzzleBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Started() override;

private:
    // One pane and the rotation state in which it counts as right.
    struct RotatorData {
        engine::Ref<ClickActionRotateStateChanger> rotator;
        int neededState = 0;

        bool IsActivated() const;
        void Fields(engine::FieldVisitor& f);
    };

    // byPlayer is false for a refresh that must not release the reward.
    void ApplyPaneState(bool byPlayer);
    void ApplyDoorState();

    std::vector<RotatorData> rotators;
    std::vector<engine::Ref<engine::Object>> objectsToActivate;
    std::vector<engine::Ref<DoorController>> doors;
    std::vector<engine::Ref<engine::Object>> objectsToActivateOnDoorsOpen;
};

} // namespace VidorudIvode
