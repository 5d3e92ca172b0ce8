/*
 * Shows hidden paint in a circle around a lamp that the player carries. InvisiblePaintController
 * collects such lamps as they enter its trigger, and on each frame passes the first one that emits
 * light to CircleReveal. CircleReveal writes centre, radius and feather to the sprite's material,
 * and skips the write when nothing has changed.
 */
#include "game/puzzles/secrets/InvisiblePaint.h"

#include "engine/core/Log.h"
#include "engine/physics/Collider.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Material.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Object.h"
#include "game/items/ItemDraggable.h"
#include "game/lights/LightSource.h"

#include <algorithm>
#include <string_view>
#include <utility>

using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

namespace {

// These must match the property names in the shader; Validate logs an error if one is absent.
constexpr std::string_view CENTER = "_Center";
constexpr std::string_view RADIUS = "_Radius";
constexpr std::string_view FEATHER = "_Feather";

} // namespace

void CircleReveal::Fields(engine::FieldVisitor& f)
{
    f("sr", sr);
    f.Getter("IsHidden", this, &CircleReveal::IsHidden);
}

void CircleReveal::Validate()
{
    sr = Get<engine::SpriteRenderer>();
    const engine::Material* material = sr ? sr->GetMaterial() : nullptr;
    if (!material || !material->Has(CENTER) || !material->Has(RADIUS) || !material->Has(FEATHER))
        engine::LogError("Shader does not have required properties for CircleReveal.");
}

void CircleReveal::RevealAt(Vec2 worldPosition, float radius, float feather)
{
    if (!isHidden && worldPosition == currentCenter && radius == currentRadius && feather == currentFeather)
        return; // a lamp at rest must not rebuild the triangles every frame
    isHidden = false;
    currentCenter = worldPosition;
    currentRadius = radius;
    currentFeather = feather;
    Apply();
}

void CircleReveal::Hide()
{
    // Only the first call in a row writes to the material, so Hide can be called repeatedly at no
    // cost.
    if (std::exchange(isHidden, true))
        return;
    currentRadius = 0;
    Apply();
}

void CircleReveal::Apply()
{
    engine::Material& material = sr->OwnMaterial();
    material.SetVector(CENTER, currentCenter);
    material.SetNumber(RADIUS, currentRadius);
    material.SetNumber(FEATHER, currentFeather);
}

// InvisiblePaintController

void InvisiblePaintController::Fields(engine::FieldVisitor& f)
{
    f("edgeSoftness", edgeSoftness);
    f("circleReveal", circleReveal);
}

void InvisiblePaintController::Created() { collisionLayer = engine::Layers::Index("LightSource"); }

LightsSystem::LightSource* InvisiblePaintController::CarriedLight(const engine::Collider& collider) const
{
    // A lamp counts only if its collider is on the light layer and belongs to a draggable item, so
    // fixed lamps reveal nothing.
    const bool isCarried = collider.GetObject().Layer() == collisionLayer && collider.GetInParents<ItemDraggable>();
    return isCarried ? collider.GetInParents<LightsSystem::LightSource>() : nullptr;
}

void InvisiblePaintController::TriggerEnter(engine::Collider& other)
{
    auto* source = CarriedLight(other);
    // A lamp with several colliders enters more than once but is listed once.
    if (!source || std::ranges::count(activeSources, Ref(source)) > 0)
        return;
    activeSources.emplace_back(source);
    SetFrames(true);
}

void InvisiblePaintController::TriggerExit(engine::Collider& other)
{
    // Leaves the hiding to Update, which finds the list empty on its next run, hides the circle
    // and turns the frames off.
    if (auto* source = CarriedLight(other))
        std::erase(activeSources, source);
}

void InvisiblePaintController::Update()
{
    if (activeSources.empty()) {
        circleReveal->Hide();
        return SetFrames(false);
    }
    // Refs to destroyed lamps become null and must go before the search below dereferences them.
    std::erase(activeSources, nullptr);
    const auto lit = std::ranges::find_if(activeSources, [](const auto& source) { return source->EmitsLight(); });
    if (lit == activeSources.end())
        return;
    // The soft edge grows with the lamp: radius 2 and edgeSoftness 0.25 give a feather of 0.5.
    const float radius = (*lit)->Radius();
    circleReveal->RevealAt((*lit)->GetTransform().Position().XY(), radius, radius * edgeSoftness);
}

} // namespace VidorudIvode
