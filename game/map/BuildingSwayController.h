#pragma once

#include "engine/core/Vec.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Makes a building sway like rubber when the town is rotated quickly.
class BuildingSwayController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Update() override;

private:
    using Vec3 = engine::Vec3;

    void OnMapRotated(float angleChange);
    void SendShape(bool isSwaying);
    void SendSway();

    engine::Ref<engine::SpriteRenderer> spriteRenderer;
    Vec3 baseSwayDirection{1, 0, 0};
    float swayIntensityMultiplier = 1; // per degree of rotation
    float swayRate = 1;
    float swayStartY = 0; // nothing sways below this height
    float spriteHeight = 1;
    float maxSwayAmount = 0.5f;
    float swayDecayRate = 2; // per second
    bool debug = false;      // picks up changes to these fields at run time

    Vec3 currentSwayDirection;
    float currentSwayAmount = 0;
    float swayPhase = 0;
};

} // namespace VidorudIvode
