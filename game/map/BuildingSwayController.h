#pragma once

#include "engine/core/Vec.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Lets a house bend when the town is turned quickly, as if it were made of rubber.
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
    float swayIntensityMultiplier = 1; // for each degree
    float swayRate = 1;
    float swayStartY = 0; // below it the house stands firm
    float spriteHeight = 1;
    float maxSwayAmount = 0.5f;
    float swayDecayRate = 2; // a second
    bool debug = false;      // follows changes of the above

    Vec3 currentSwayDirection;
    float currentSwayAmount = 0;
    float swayPhase = 0;
};

} // namespace VidorudIvode
