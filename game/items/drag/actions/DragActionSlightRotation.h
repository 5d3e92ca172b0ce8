#pragma once

#include "engine/core/Vec.h"
#include "engine/time/Routine.h"
#include "game/items/drag/actions/DragActionBase.h"
#include "game/items/looks/IParticlePlayable.h"
#include "game/placement/Forward.h"

#include <optional>

namespace engine {
class ParticleSystem;
struct Color;
} // namespace engine

namespace VidorudIvode {

class ActionIngredientProvideAfterTime;
class ItemIngredientSO;
class ItemIngredients;
class ItemVisualController;

/// Tilts the item while it is carried, and pours particles once it has tilted: a watering can, a shaker.
class DragActionSlightRotation final : public DragActionBase, public IParticlePlayable {
public:
    /// With particles coloured by the ingredient, an empty item pours nothing.
    void PlayParticles() override;
    void StopParticles() override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

protected:
    void OnDraggingStarted() override;
    void OnDraggingStopped() override;

private:
    static constexpr float ROTATION_DURATION = 0.3f;

    struct Box {
        engine::Vec2 size;
        engine::Vec2 offset;
    };

    engine::Routine FollowStream();
    float StreamLength(engine::Vec2 spout) const;
    bool PoursInto(const OverlapInteraction& receiver) const;
    void OnTilted();
    void OnIngredientAdded(ItemIngredientSO*, bool);
    void OnIngredientRemoved(ItemIngredientSO*, bool);
    void SetParticlesColor(const engine::Color& color);

    engine::Ref<engine::ParticleSystem> particles;
    engine::Ref<ActionIngredientProvideAfterTime> ingredientProvide;
    bool particlesColorCurrIngredient = false;
    engine::Ref<ItemIngredients> itemIngredient;
    engine::Ref<BoundsCollider> boundsCol;
    engine::Ref<ItemVisualController> visualController;
    engine::Vec3 targetPos;
    engine::Vec3 targetRot;
    bool boundsFollowStream = false; // while tilted, the item touches only what its stream touches
    bool boundsColSet = false;       // the bounds box changes while tilted
    engine::Vec2 boundsTargetOffset;
    engine::Vec2 boundsTargetSize;

    int tweenId = -1; // the pending delayed call
    engine::RoutineId streamRoutine = 0;
    std::optional<Box> defaultBounds;
};

} // namespace VidorudIvode
