/*
 * Plays the clips, sounds and gift count of each screen state, chained through completion
 * callbacks. UpdateScreenState stores the new state at once, lets the old one play its end clip,
 * and then PlayCurrentShow starts whatever state is current by that time. Congrats leads back into
 * UpdateScreenState when its clip ends.
 */
#include "game/rewards/RewardsScreen.h"

#include "engine/text/Text.h"
#include "game/animation/AnimationsController.h"
#include "game/core/names/AudioClipName.h"
#include "game/rewards/RewardsDataManager.h"
#include "game/sound/Sounds.h"

using engine::TrackEntry;
using SoundSystem::AudioClipName;

namespace RewardsStation {

void RewardsScreen::Fields(engine::FieldVisitor& f)
{
    f("idleStartAnim", idleStartAnim);
    f("idleLoopAnim", idleLoopAnim);
    f("idleEndAnim", idleEndAnim);
    f("amountStartAnim", amountStartAnim);
    f("amountLoopAnim", amountLoopAnim);
    f("amountEndAnim", amountEndAnim);
    f("goldenShotStartAnim", goldenShotStartAnim);
    f("goldenShotLoopAnim", goldenShotLoopAnim);
    f("goldenShotEndAnim", goldenShotEndAnim);
    f("congratsAnim", congratsAnim);
    f("amountText", amountText);
    f("animControl", animControl);
    f.Shown("currentState", currentState);
    f.Method("TestIdle", this, &RewardsScreen::Test<ScreenState::Idle>);
    f.Method("TestShotsAmount", this, &RewardsScreen::Test<ScreenState::ShotsAmount>);
    f.Method("TestGoldenShot", this, &RewardsScreen::Test<ScreenState::GoldenShot>);
    f.Method("TestCongrats", this, &RewardsScreen::Test<ScreenState::Congrats>);
}

void RewardsScreen::UpdateScreenState(ScreenState state)
{
    // Changing to the same state is not skipped: going from ShotsAmount to ShotsAmount plays the
    // end clip and then the start clip again, with the new count.
    const ScreenState previous = std::exchange(currentState, state);
    amountText->SetText(std::to_string(RewardsDataManager::Instance()->GiftsLeft()));
    // The count is read now but stays hidden through the end and start clips; only the ShotsAmount
    // show reveals it.
    amountText->GetObject().SetActive(false);

    const std::string endClip = EndClipOf(previous);
    // None and Congrats have no end clip, so the next show starts within this call.
    if (endClip.empty())
        return PlayCurrentShow();
    // The callback reads currentState when the clip ends, not the state passed in here, so a later
    // change is respected.
    animControl->SetAnimation(endClip, 0).SetOnComplete(this, [this](TrackEntry&) { PlayCurrentShow(); });
    if (previous == ScreenState::GoldenShot)
        SoundSystem::PlayAt(AudioClipName::SFX_RewardScreenGoldenShotEnd, *this);
}

// An empty result means that there is nothing to play before the next show.
std::string RewardsScreen::EndClipOf(ScreenState state) const
{
    switch (state) {
    case ScreenState::Idle:
        return idleEndAnim;
    case ScreenState::ShotsAmount:
        return amountEndAnim;
    case ScreenState::GoldenShot:
        return goldenShotEndAnim;
    default:
        return {};
    }
}

void RewardsScreen::PlayCurrentShow()
{
    switch (currentState) {
    case ScreenState::None:
        break;
    case ScreenState::Idle:
        animControl->PlayThenLoop(idleStartAnim, idleLoopAnim, 0);
        break;
    case ScreenState::ShotsAmount:
        // Chained by hand instead of through PlayThenLoop, because the count has to appear between
        // the start clip and the loop.
        animControl->SetAnimation(amountStartAnim, 0).SetOnComplete(this, [this](TrackEntry&) {
            amountText->GetObject().SetActive(true);
            animControl->SetAnimation(amountLoopAnim, 0).SetLoop(true);
        });
        break;
    case ScreenState::GoldenShot:
        animControl->PlayThenLoop(goldenShotStartAnim, goldenShotLoopAnim, 0);
        SoundSystem::PlayAt(AudioClipName::SFX_RewardScreenGoldenShotStart, *this);
        break;
    case ScreenState::Congrats:
        // Goes through UpdateScreenState so that the count is read afresh. As Congrats has no end
        // clip, the ShotsAmount start clip follows directly.
        animControl->SetAnimation(congratsAnim, 0).SetOnComplete(this, [this](TrackEntry&) {
            UpdateScreenState(ScreenState::ShotsAmount);
        });
        SoundSystem::PlayAt(AudioClipName::SFX_RewardScreenCongratsFull, *this);
        break;
    }
}

} // namespace RewardsStation
