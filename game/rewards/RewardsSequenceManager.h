#pragma once

#include "engine/scene/Component.h"

namespace RewardsStation {

class RewardsCannon;
class RewardsDataManager;
class RewardsMeter;
class RewardsPlatforms;
class RewardsScreen;
struct ShootData;

/// Runs the gift station: decides what its parts show, and turns a tap on the button into a shot.
/// A golden shot is offered for the last waiting gift; a hit uses no gift.
class RewardsSequenceManager final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void UpdateStates();
    void OnShootButtonClicked(const ShootData& shot);
    void OnShootSequenceFinished();

    engine::Ref<RewardsCannon> cannon;
    engine::Ref<RewardsScreen> screen;
    engine::Ref<RewardsMeter> meter;
    engine::Ref<RewardsPlatforms> platforms;
    engine::Ref<RewardsDataManager> dataManager;

    bool isGoldenShot = false; // the shot on offer
    bool sequenceIsActive = false;
    bool showCongratsAfterSequence = false;
};

} // namespace RewardsStation
