#pragma once

#include "engine/core/Ref.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"
#include "game/puzzles/secrets/RewardPuzzleBase.h"

#include <string>

namespace engine {
class FieldVisitor;
class TrackEntry;
} // namespace engine

namespace VidorudIvode {

class AnimationsController;

/// A floor clock that lacks its weight. With it, the top door plays a sequence that releases the reward.
class FloorClockSecretController final : public RewardPuzzleBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Started() override { RefreshSolvedState(false); }

private:
    static constexpr int DOOR_TRACK = 0;
    static constexpr int POSE_TRACK = 1;

    void RefreshSolvedState(bool playSound);
    void OnTopDoorClicked();
    void TryPlaySequence();
    void OnAnimationEvent(engine::TrackEntry& entry, const std::string& name);

    engine::Ref<ClickHandler> topDoorClickHandler;
    engine::Ref<PlacementBase> placement;
    engine::Ref<ItemsContainer> placementContainer;
    engine::Ref<AnimationsController> animControl;
    std::string lockedAnim;
    std::string sequenceAnim;
    std::string solvedPuzzleAnim;
    std::string itemSpawnEvent;
};

} // namespace VidorudIvode
