/*
 * Drives the platform lights with coroutines, one show at a time. The Play methods build a show
 * and pass it to StartShow, which stops the running routines and cancels the lights' fades before
 * it starts the new one. A show paces itself by awaiting Fade or FadeAllPlatforms. The golden
 * marker moves by a tween that outlives its show, so HideGoldenMarker has to stop it separately.
 */
#include "game/rewards/RewardsPlatforms.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Routine.h"
#include "engine/time/Tween.h"
#include "game/effects/FadeEffect.h"

#include <memory>

using engine::Routine;
using engine::Tween;
using VidorudIvode::FadeEffect;

namespace RewardsStation {
namespace {

constexpr int kBlinks = 2;

/// Starts a fade, and returns what to await for its end.
auto Fade(FadeEffect& light, bool lit, float duration)
{
    // Shared, because the callback and the awaited condition both live on after this function has
    // returned.
    const auto isDone = std::make_shared<bool>(false);
    light.SetEffectActiveState(lit, duration, [isDone] { *isDone = true; });
    return engine::Until([isDone] { return *isDone; });
}

} // namespace

void RewardsPlatforms::PlatformData::Fields(engine::FieldVisitor& f)
{
    f("PlatformType", platformType);
    f("FadeEffect", fadeEffect);
}

void RewardsPlatforms::Fields(engine::FieldVisitor& f)
{
    f("platformsData", platformsData);
    f("idleFadeDur", idleFadeDur);
    f("shootFadeOutDur", shootFadeOutDur);
    f("shootGradualFadeDur", shootGradualFadeDur);
    f("blinkDelay", blinkDelay);
    f("blinkFadeDur", blinkFadeDur);
    f("gradualFadeDur", gradualFadeDur);
    f("goldenShotMoveDur", goldenShotMoveDur);
    f("goldenShotFadeDur", goldenShotFadeDur);
    f("goldenShotMoveCurve", goldenShotMoveCurve);
    f("goldenZoneMoveGO", goldenZoneMoveGO);
    f("goldenShotStartPos", goldenShotStartPos);
    f("goldenShotFade", goldenShotFade);
    f("goldenShotTargetFade", goldenShotTargetFade);
    f("testPos", testPos);
    f.Method("TestIdleAnim", this, &RewardsPlatforms::PlayIdleAnimation);
    f.Method("TestShootAnim", this, &RewardsPlatforms::TestShootAnim);
    f.Method("TestGoldenShot", this, &RewardsPlatforms::TestGoldenShot);
}

void RewardsPlatforms::TestShootAnim() { PlayShootAnimation(engine::Random::Pick(platformsData).platformType); }

void RewardsPlatforms::PlayIdleAnimation()
{
    HideGoldenMarker(goldenShotFadeDur);
    StartShow(IdleShow());
}

void RewardsPlatforms::PlayShootAnimation(PlatformType target) { StartShow(ShootShow(target)); }

void RewardsPlatforms::PlayGoldenShotAnimation(engine::Vec2 goal)
{
    // Hidden at once, since GoldenShow later moves the same marker back to its start; the idle
    // show can let it fade out.
    HideGoldenMarker(0);
    StartShow(GoldenShow(goal));
}

void RewardsPlatforms::StartShow(Routine show)
{
    // Stopping a routine ends only its waiting; a fade already handed to a FadeEffect has to be
    // cancelled on the effect itself.
    StopAllRoutines();
    for (const PlatformData& platform : platformsData)
        platform.fadeEffect->CancelEffect();
    // The shows rely on a first platform, because FadeAllPlatforms calls front(), which is
    // undefined on an empty vector.
    if (!platformsData.empty())
        StartRoutine(std::move(show));
}

Routine RewardsPlatforms::IdleShow()
{
    co_await FadeAllPlatforms(false, idleFadeDur);
    // A duration of 0 ends the show here, as the endless loop would have no time to wait for. The
    // direction is a member and flips only after a full pass, so it carries over into the next
    // idle show.
    for (; idleFadeDur > 0; idleFadeOut = !idleFadeOut)
        for (const PlatformData& platform : std::vector(platformsData))
            co_await Fade(*platform.fadeEffect, !idleFadeOut, idleFadeDur);
}

Routine RewardsPlatforms::ShootShow(PlatformType target)
{
    co_await FadeAllPlatforms(false, shootFadeOutDur);
    for (const PlatformData& platform : std::vector(platformsData)) {
        co_await Fade(*platform.fadeEffect, true, shootGradualFadeDur);
        // With the order Green, Pink, Violet and the target Pink, Green and Pink end up lit and
        // Violet stays dark. A target that is not in the list lights them all.
        if (platform.platformType == target)
            break;
    }
}

Routine RewardsPlatforms::GoldenShow(engine::Vec2 goal)
{
    // Each blink goes dark and then lit, so the sweep below starts with all lights on. With the
    // default durations the two blinks take 2 * (0.3 + 0.15 + 0.3 + 0.15) = 1.8 seconds.
    for (int blink = 0; blink < kBlinks; ++blink) {
        co_await engine::Seconds(blinkDelay);
        co_await FadeAllPlatforms(false, blinkFadeDur);
        co_await engine::Seconds(blinkDelay);
        co_await FadeAllPlatforms(true, blinkFadeDur);
    }
    // Darkens from the far end back to Green; platforms listed before Green would stay lit.
    for (const PlatformData& platform : std::vector(platformsData.rbegin(), platformsData.rend())) {
        co_await Fade(*platform.fadeEffect, false, gradualFadeDur);
        if (platform.platformType == PlatformType::Green)
            break;
    }
    goldenZoneMoveGO->GetTransform().SetPosition(goldenShotStartPos->GetTransform().Position());
    goldenShotFade->FadeIn(goldenShotFadeDur);
    // The routine ends here without awaiting the glide. The id is kept so that HideGoldenMarker
    // can cancel it.
    glideTweenId =
        Tween::Move(*goldenZoneMoveGO, goal, goldenShotMoveDur).Ease(goldenShotMoveCurve).OnComplete(this, [this] {
            goldenShotTargetFade->FadeIn(goldenShotFadeDur);
        });
}

/// Returns when the first platform's fade has ended.
Routine RewardsPlatforms::FadeAllPlatforms(bool lit, float duration)
{
    // The others start without being awaited. They share the first one's duration, so waiting for
    // that one is enough.
    for (size_t i = 1; i < platformsData.size(); ++i)
        platformsData[i].fadeEffect->SetEffectActiveState(lit, duration);
    co_await Fade(*platformsData.front().fadeEffect, lit, duration);
}

void RewardsPlatforms::HideGoldenMarker(float duration)
{
    // Comes first, so that a glide still under way does not arrive later and fade the target in
    // again.
    Tween::Cancel(glideTweenId);
    goldenShotFade->FadeOut(duration);
    goldenShotTargetFade->FadeOut(duration);
}

} // namespace RewardsStation
