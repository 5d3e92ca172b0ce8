/*
 * Sways a building's sprite through its material when the map is rotated. Each rotation event adds
 * to the sway amount and sets its direction, then Update lets the amount decay and advances the
 * phase frame by frame. Fixed shape values and changing sway values are sent separately, so a
 * frame costs only the latter. Frames are switched on by a rotation and off again once the amount
 * reaches zero.
 */
#include "game/map/BuildingSwayController.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Material.h"
#include "engine/time/Time.h"
#include "game/map/MapRotationController.h"

#include <algorithm>

namespace VidorudIvode {

void BuildingSwayController::Fields(engine::FieldVisitor& f)
{
    f("spriteRenderer", spriteRenderer);
    f("baseSwayDirection", baseSwayDirection);
    f("swayIntensityMultiplier", swayIntensityMultiplier);
    f("swayRate", swayRate);
    f("swayStartY", swayStartY);
    f("spriteHeight", spriteHeight);
    f("maxSwayAmount", maxSwayAmount);
    f("swayDecayRate", swayDecayRate);
    f("debug", debug);
    f.Shown("currentSwayAmount", currentSwayAmount);
}

void BuildingSwayController::Validate()
{
    if (!spriteRenderer)
        spriteRenderer = Get<engine::SpriteRenderer>();
}

void BuildingSwayController::SwitchedOn()
{
    currentSwayDirection = baseSwayDirection.Normalized();
    swayPhase = 0;
    SendShape(true);
    SendSway();
    SetFrames(currentSwayAmount > 0);
    if (MapRotationController* rotation = MapRotationController::Instance())
        rotation->OnMapRotated.Add(this, &BuildingSwayController::OnMapRotated);
    else
        engine::LogError("MapRotationController Instance is null");
}

void BuildingSwayController::SwitchedOff()
{
    // The instance is looked up again and may be gone by now, in which case there is nothing to
    // unsubscribe from.
    if (MapRotationController* rotation = MapRotationController::Instance())
        rotation->OnMapRotated.Remove(this, &BuildingSwayController::OnMapRotated);
    currentSwayDirection = {};
    // Clears the motion before sending, so the material is left at rest and the next SwitchedOn
    // starts from zero.
    currentSwayAmount = 0;
    SendShape(false);
    SendSway();
}

/// Updates are turned off while the building is at rest.
void BuildingSwayController::Update()
{
    // The decay is linear and stops at zero. With the default rate of 2 per second, a full sway of
    // 0.5 is over in 0.25 seconds.
    currentSwayAmount = std::max(currentSwayAmount - swayDecayRate * engine::Time::Delta(), 0.0f);
    swayPhase += swayRate * engine::Time::Delta();
    // Sent before frames may be turned off, so that the final zero still reaches the material.
    SendSway();
    SetFrames(currentSwayAmount > 0);
}

void BuildingSwayController::OnMapRotated(float angleChange)
{
    const float amount = std::clamp(std::abs(angleChange) * swayIntensityMultiplier, 0.0f, maxSwayAmount);
    // A positive turn sways against the base direction, a zero or negative one along it.
    currentSwayDirection = baseSwayDirection.Normalized() * (angleChange > 0 ? -1.0f : 1.0f);
    // Quick turns add up, but only to the maximum. With the defaults, a turn of 0.2 degrees gives
    // 0.2, a second one 0.4, and a third stops at 0.5.
    currentSwayAmount = std::clamp(currentSwayAmount + amount, 0.0f, maxSwayAmount);
    swayPhase = 0;
    if (debug)
        SendShape(true);
    SendSway();
    // Needed because Update turns its own frames off at rest and could not restart itself.
    SetFrames(true);
}

void BuildingSwayController::SendShape(bool isSwaying)
{
    engine::Material& material = spriteRenderer->OwnMaterial();
    // Multiplying by zero clears all the shape values when the component is switched off.
    const float on = isSwaying ? 1 : 0;
    material.SetNumber("_SwayRate", swayRate * on);
    material.SetNumber("_SwayStartY", swayStartY * on);
    material.SetNumber("_SpriteHeight", spriteHeight * on);
    material.SetNumber("_MaxSwayAmount", maxSwayAmount * on);
}

void BuildingSwayController::SendSway()
{
    engine::Material& material = spriteRenderer->OwnMaterial();
    material.SetVector("_SwayDirection", currentSwayDirection.XY());
    material.SetNumber("_SwayAmount", currentSwayAmount);
    material.SetNumber("_SwayPhase", swayPhase);
}

} // namespace VidorudIvode
