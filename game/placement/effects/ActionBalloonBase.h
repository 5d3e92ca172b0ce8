#pragma once

#include "game/items/actions/FlagActions.h"

#include <functional>

namespace engine {
class ParticleSystem;
}

namespace VidorudIvode {

class ActionReplace;
class AnimationsController;
struct PlacementReactionData;

/// A balloon that can be shown deflated, and inflated with a springy tween.
class ActionBalloonBase : public FlagAction {
public:
    void SetBalloonScale(float scale);
    void SetToDeflated();
    /// From SetToDeflated to the end of Inflate. A hand leaves its scale alone meanwhile.
    bool IsBeingBlownUp() const { return isBeingBlownUp; }
    /// At the end the balloon is replaced, or loses the DisableDragging that it holds by its own object.
    void Inflate(float inflationDuration, engine::Vec2 scaleTo, std::function<void()> onInflationComplete = {});
    void SwapToInflatedPrefab();

    void Fields(engine::FieldVisitor& f) override;

private:
    void FinishInflation(float scale);

    float deflatedScale = 0.5f;
    bool shouldSwapPrefabOnInflationComplete = false;
    engine::Ref<ActionReplace> actionReplacePrefab;
    bool useCustomParticles = false;
    engine::Ref<engine::ParticleSystem> customParticlesPrefab;
    bool isBeingBlownUp = false;
    int inflateTweenId = -1;
};

/// Sways while it flies, and stands still in a hand.
class ActionBalloonWithString final : public ActionBalloonBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnItemPlaced(PlacementReactionData& data);
    void OnDraggingStarted();

    engine::Ref<AnimationsController> animationsController;
};

} // namespace VidorudIvode
