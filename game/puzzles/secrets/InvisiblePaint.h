#pragma once

#include "engine/core/Vec.h"
#include "engine/physics/TriggerListener.h"
#include "engine/scene/Component.h"

#include <vector>

namespace engine {
class Collider;
class SpriteRenderer;
} // namespace engine

namespace LightsSystem {
class LightSource;
}

namespace VidorudIvode {

/// Shows the sprite on its object only inside a circle of the world.
class CircleReveal final : public engine::Component {
public:
    void RevealAt(engine::Vec2 worldPosition, float radius, float feather);
    void Hide();
    bool IsHidden() const { return isHidden; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override { Hide(); }

private:
    void Apply();

    engine::Ref<engine::SpriteRenderer> sr;
    engine::Vec2 currentCenter;
    float currentRadius = 0;
    float currentFeather = 0;
    bool isHidden = false;
};

/// The trigger area of paint that shows only in the light of a lamp that can be carried.
class InvisiblePaintController final : public engine::Component, public engine::TriggerListener {
public:
    void TriggerEnter(engine::Collider& other) override;
    void TriggerExit(engine::Collider& other) override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Update() override;

private:
    /// Null unless the collider is the light of a draggable item.
    LightsSystem::LightSource* CarriedLight(const engine::Collider& collider) const;

    float edgeSoftness = 0.5f; // as a share of the light's radius
    engine::Ref<CircleReveal> circleReveal;

    int collisionLayer = -1;
    std::vector<engine::Ref<LightsSystem::LightSource>> activeSources; // in order of arrival
};

} // namespace VidorudIvode
