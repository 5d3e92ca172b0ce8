/*
 * Declares the cannon that turns an aimed shot into a gift box lying on a platform. A caller
 * starts a shot and then waits for OnShootSequenceFinished, as the box leaves only when the clip
 * reaches its event. Aiming helpers are public and const or static, so a target can be worked out
 * without firing.
 */
#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "engine/time/Ease.h"
#include "game/items/Forward.h"
#include "game/rewards/ShootData.h"

#include <string>
#include <vector>

namespace engine {
class ParticleSystem;
class TrackEntry;
} // namespace engine

namespace VidorudIvode {
class AnimationsController;
class CustomShape;
class PlacementCurveSO;
struct PlacementReactionData;
} // namespace VidorudIvode

namespace RewardsStation {

class RewardsTimerBar;

/// Fires a gift box to the spot that the arrow chose, and has the camera follow it.
class RewardsCannon final : public engine::Component {
public:
    // CenterY is used for golden shots, RandomY for plain ones.
    enum class FinalPosType { CenterY, RandomY };

    // Returns at once; the shot is copied and runs on with the clip.
    void StartShootSequence(const ShootData& shot);
    /// The box has landed.
    engine::Event<> OnShootSequenceFinished;

    engine::Vec2 GetFinalTargetPosition(const ShootData& shot, FinalPosType type) const;
    /// Whether the item lies on a landing platform or close to one.
    bool IsAtPlatform(const VidorudIvode::ItemDraggable& item) const;
    // The fraction runs from 0 at the left edge to 1 at the right, and is clamped.
    static engine::Vec2 GetPositionInsideShape(const VidorudIvode::CustomShape& shape, float fraction, float y);
    RewardsTimerBar& TimerBar() const { return *timerBar; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;
    void LateUpdate() override;

private:
    /// A platform's landing area.
    struct PlatformShape {
        PlatformType platformType = PlatformType::Green;
        engine::Ref<VidorudIvode::CustomShape> shape;

        void Fields(engine::FieldVisitor& f);
    };

    // Null if the platform has no entry.
    const VidorudIvode::CustomShape* FindShape(PlatformType platform) const;
    void PlayIdle();
    void OnAnimationEvent(engine::TrackEntry& entry, const std::string& name);
    void ShootItem();
    void OnGiftPlaced(VidorudIvode::PlacementReactionData& reaction);
    // Also called when no box could be made.
    void FinishSequence();

    float shootPlacementSpeed = 0;
    engine::Ref<VidorudIvode::PlacementCurveSO> shootPlacementCurve;
    // In seconds, for the box to grow from nothing to full size.
    float itemScaleInDuration = 0.25f;
    engine::Ease itemScaleInCurve = engine::Ease::Linear;
    engine::Ref<engine::Object> shootStartPos;
    std::vector<PlatformShape> platformShapes;
    float cameraStepValue = 80;             // units a second
    float initialScrollDurationMult = 0.8f; // of the shot clip's length
    std::string idleAnim;
    std::string shootAnim;
    std::string shootAnimGolden;
    std::string bubbleAnim;
    // Name of the event in the shot clips that releases the box.
    std::string shootEvent;
    engine::Ref<engine::Object> particlesSpawnPos;
    engine::Ref<engine::ParticleSystem> shootParticlesPrefab;
    engine::Ref<engine::ParticleSystem> shootParticlesPrefabGolden;
    engine::Ref<VidorudIvode::AnimationsController> animControl;
    engine::Ref<RewardsTimerBar> timerBar;

    // The pending shot sound, kept so that the next shot can cancel it.
    int soundTweenId = -1;
    ShootData activeSequenceShootData;
    // The box in flight; null between shots.
    engine::Ref<VidorudIvode::ItemDraggable> cameraFollowItem;
};

} // namespace RewardsStation
