/*
 * Connects the station's parts and carries a shot from the tap to its result. UpdateStates derives
 * what the screen, meter and platforms show from the gifts left. OnShootButtonClicked starts the
 * shot and settles its cost immediately, while OnShootSequenceFinished brings the display up to
 * date once the cannon is done. Between those two, sequenceIsActive blocks further taps.
 */
#include "game/rewards/RewardsSequenceManager.h"

#include "game/analytics/RuvuDiverWrapper.h"
#include "game/analytics/Stats.h"
#include "game/core/log/Log.h"
#include "game/rewards/RewardsCannon.h"
#include "game/rewards/RewardsDataManager.h"
#include "game/rewards/RewardsDestroyedItemsManager.h"
#include "game/rewards/RewardsMeter.h"
#include "game/rewards/RewardsPlatforms.h"
#include "game/rewards/RewardsScreen.h"
#include "game/rewards/RewardsTimerBar.h"

using namespace RuvuDiverAnalytics;
using namespace VidorudIvode;

namespace RewardsStation {
namespace {

void Report(const char* statName)
{
    RuvuDiverWrapper::SendIntervalEvent(
        {EventNames::PLAYER_BEHAVIOUR, Categories::AREA_NAME, SubCategories::GIFTS, statName}, Intervals::INTERVAL_1,
        Limits::LIMIT_500);
}

} // namespace

void RewardsSequenceManager::Fields(engine::FieldVisitor& f)
{
    f("cannon", cannon);
    f("screen", screen);
    f("meter", meter);
    f("platforms", platforms);
    f("dataManager", dataManager);
    f.Shown("isGoldenShot", isGoldenShot);
    f.Shown("sequenceIsActive", sequenceIsActive);
}

void RewardsSequenceManager::Started()
{
    dataManager->OnNewGiftsReceived.Add(this, &RewardsSequenceManager::UpdateStates);
    meter->OnShootButtonClicked.Add(this, &RewardsSequenceManager::OnShootButtonClicked);
    cannon->OnShootSequenceFinished.Add(this, &RewardsSequenceManager::OnShootSequenceFinished);
    // Sets the first display directly, without waiting for one of the events above.
    UpdateStates();
}

void RewardsSequenceManager::UpdateStates()
{
    const int gifts = dataManager->GiftsLeft();
    // With two gifts left the screen shows the amount; only at exactly one, with no event rewards
    // waiting and the golden shot still available, does the offer appear.
    isGoldenShot = gifts == 1 && !dataManager->HasEventRewards() && dataManager->GoldenShotAvailable();
    if (isGoldenShot) {
        screen->UpdateScreenState(ScreenState::GoldenShot);
        meter->UpdateState(MeterState::GoldenShot);
        // Reads the zone after the meter has been switched to its golden state, so keep this
        // order.
        platforms->PlayGoldenShotAnimation(
            cannon->GetFinalTargetPosition(meter->GoldenShotData(), RewardsCannon::FinalPosType::CenterY));
    } else {
        screen->UpdateScreenState(gifts > 0 ? ScreenState::ShotsAmount : ScreenState::Idle);
        meter->UpdateState(gifts > 0 ? MeterState::SimpleGift : MeterState::NoGift);
        platforms->PlayIdleAnimation();
    }
}

void RewardsSequenceManager::OnShootButtonClicked(const ShootData& shot)
{
    // The meter raises its click in every state, so taps during a shot or without gifts have to be
    // turned away here.
    if (sequenceIsActive)
        return Log::Message("... sequence is already active", LogArea::RewardsArea);
    if (dataManager->GiftsLeft() < 1) {
        Log::Message("... no gifts left", LogArea::RewardsArea);
        return cannon->TimerBar().Pulsate();
    }
    sequenceIsActive = true;
    dataManager->BeginShot();
    Get<RewardsDestroyedItemsManager>()->ClearPlatforms(*cannon);
    meter->PauseArrow();
    cannon->StartShootSequence(shot);
    platforms->PlayShootAnimation(shot.Platform);

    // The offer is used up by a hit and a miss alike. Clearing the flag here keeps later shots
    // from being reported as golden.
    if (std::exchange(isGoldenShot, false)) {
        dataManager->SetGoldenShotAvailable(false);
        Report(shot.HitGoldenShot ? Stats::GOLDEN_SHOT_HIT : Stats::GOLDEN_SHOT_MISSED);
    }
    showCongratsAfterSequence = shot.HitGoldenShot;
    // On the last gift, a golden hit leaves the count at 1 and the player can shoot again; a miss
    // brings it to 0.
    if (!shot.HitGoldenShot)
        dataManager->RemoveGifts(1);
    Report(Stats::GIFTS_REDEEMED);
    // Has to follow the removal above, or the last shot would still count as one left.
    if (dataManager->GiftsLeft() == 0)
        Report(Stats::ALL_SHOTS_SHOT_FOR_THE_DAY);
}

void RewardsSequenceManager::OnShootSequenceFinished()
{
    // UpdateStates would replace the congratulations at once. The screen moves on to ShotsAmount
    // by itself, and the meter can go straight to SimpleGift because the hit cost no gift.
    if (showCongratsAfterSequence) {
        screen->UpdateScreenState(ScreenState::Congrats);
        meter->UpdateState(MeterState::SimpleGift);
        platforms->PlayIdleAnimation();
    } else {
        UpdateStates();
    }
    // Released last, so that a tap is accepted only after the display has been updated.
    sequenceIsActive = false;
}

} // namespace RewardsStation
