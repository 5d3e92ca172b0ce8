#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "engine/time/Ease.h"
#include "game/rewards/ShootData.h"

#include <vector>

namespace VidorudIvode {
class FadeEffect;
}

namespace RewardsStation {

/// The lights of the landing platforms. Each show ends the one before it.
class RewardsPlatforms final : public engine::Component {
public:
    /// Lights them one by one and darkens them one by one, for ever. Hides the golden marker.
    void PlayIdleAnimation();
    /// Lights them in order, up to the target.
    void PlayShootAnimation(PlatformType target);
    /// Blinks twice, then the golden marker glides to the goal.
    void PlayGoldenShotAnimation(engine::Vec2 goal);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override { HideGoldenMarker(0); }

private:
    struct PlatformData {
        PlatformType platformType = PlatformType::Green;
        engine::Ref<VidorudIvode::FadeEffect> fadeEffect;

        void Fields(engine::FieldVisitor& f);
    };

    void StartShow(engine::Routine show);
    engine::Routine IdleShow();
    engine::Routine ShootShow(PlatformType target);
    engine::Routine GoldenShow(engine::Vec2 goal);
    engine::Routine FadeAllPlatforms(bool lit, float duration);
    void HideGoldenMarker(float duration);

    // For designers, through the remote.
    void TestShootAnim();
    void TestGoldenShot() { PlayGoldenShotAnimation(testPos); }

    std::vector<PlatformData> platformsData; // in the order of the sweeps
    float idleFadeDur = 0.5f;
    float shootFadeOutDur = 0.2f;
    float shootGradualFadeDur = 0.3f;
    float blinkDelay = 0.3f;
    float blinkFadeDur = 0.15f;
    float gradualFadeDur = 0.3f;
    float goldenShotMoveDur = 0;
    float goldenShotFadeDur = 0;
    engine::Ease goldenShotMoveCurve = engine::Ease::Linear;
    engine::Ref<engine::Object> goldenZoneMoveGO;
    engine::Ref<engine::Object> goldenShotStartPos;
    engine::Ref<VidorudIvode::FadeEffect> goldenShotFade;
    engine::Ref<VidorudIvode::FadeEffect> goldenShotTargetFade; // shown when the marker has arrived
    engine::Vec2 testPos;

    bool idleFadeOut = false; // the direction of the idle chase
    int glideTweenId = -1;
};

} // namespace RewardsStation
