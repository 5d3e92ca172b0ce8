/*
 * Decides whether a light emits and passes its strength to receivers and to the LightsManager.
 * Trigger events maintain the list of receivers in range with their overlapping colliders. Update
 * turns distance into light for them, then stops its own frames until LightAgain requests another.
 * Manual receivers bypass the distance and get a fixed brightness. Switching, clicks and
 * destruction all lead to ApplyCurrentEmission, which adds or withdraws the light.
 */
#include "game/lights/LightSource.h"

#include "engine/physics/CircleCollider.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Template.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/lights/LightReceiver.h"
#include "game/lights/LightsManager.h"

#include <algorithm>

using engine::Clamp01;
using engine::Collider;
using engine::Ref;
using engine::Vec2;

namespace LightsSystem {

namespace {

/// Draggable items receive light through their bounds collider, other objects through the LightReceiver layer.
bool IsColliderFromLightSystem(const Collider& collider)
{
    // For an item, only the collider it names as its bounds counts, whatever its layer. The layer
    // decides only when no item is found.
    const auto* bounds = collider.Get<VidorudIvode::BoundsCollider>();
    const auto* item = bounds ? bounds->GetInParents<VidorudIvode::ItemDraggable>() : nullptr;
    return item ? item->GetBoundsCollider() == bounds
                : collider.GetObject().Layer() == engine::Layers::Index("LightReceiver");
}

} // namespace

void LightSourceStrengthSO::Fields(engine::FieldVisitor& f) { f("maxStrength", maxStrength); }
void LightSourceFalloffSO::Fields(engine::FieldVisitor& f) { f("falloffCurve", falloffCurve); }
void LightPrefabData::Fields(engine::FieldVisitor& f) { f("lightPrefab", lightPrefab); }

void LightSource::Fields(engine::FieldVisitor& f)
{
    f("strengthSO", strengthSO);
    f("falloffSO", falloffSO);
    f("radius", radius);
    f("centerOffset", centerOffset);
    f("extraGlobalLight", extraGlobalLight);
    f("manualReceivers", manualReceivers);
    f("activateClickActionState", activateClickActionState);
    f("clickStateToActivate", clickStateToActivate);
    f("provideEmissionWhenDisabled", provideEmissionWhenDisabled);
    f.Getter("EmitsLight", this, &LightSource::EmitsLight);
}

void LightSource::ManualReceiverData::Fields(engine::FieldVisitor& f)
{
    f("lightReceiver", lightReceiver);
    f("brightness", brightness);
}

/// Fits a circle collider to the light's radius.
void LightSource::Validate()
{
    // With a radius of 0 the collider keeps its own size and offset.
    if (auto* area = Get<engine::CircleCollider>(); area && radius > 0) {
        area->SetRadius(radius);
        area->SetOffset(centerOffset);
    }
}

float LightSource::MaxStrength() const { return strengthSO ? strengthSO->MaxStrength() : 0; }

// The extra part raises only the ambient share; LightFor does not use it.
float LightSource::GlobalLight() const { return MaxStrength() + extraGlobalLight; }

bool LightSource::EmitsLight() const { return emitState && (provideEmissionWhenDisabled || GetObject().IsActive()); }

void LightSource::SetEmitsLight(bool on)
{
    emitState = on;
    ApplyCurrentEmission();
}

void LightSource::SwitchedOn()
{
    if (activateClickActionState)
        activateClickActionState->OnClickStateChanged.Add(this, &LightSource::OnClickStateChanged);
    // EmitsLight also depends on whether the object is active, so emission is applied again
    // although emitState has not changed.
    ApplyCurrentEmission();
}

void LightSource::SwitchedOff()
{
    if (activateClickActionState)
        activateClickActionState->OnClickStateChanged.Remove(this, &LightSource::OnClickStateChanged);
    ApplyCurrentEmission();
}

void LightSource::OnClickStateChanged(int state, bool /*playerClicked*/)
{
    SetEmitsLight(state == clickStateToActivate);
}

// Withdraws the light even when provideEmissionWhenDisabled kept it on after the object was
// switched off.
void LightSource::Destroyed() { SetEmitsLight(false); }

void LightSource::ApplyCurrentEmission()
{
    const bool emits = EmitsLight();
    // Requests a frame in which Update lights the receivers in range. When not emitting, that
    // frame only turns frames off again.
    LightAgain();
    for (const ManualReceiverData& manual : manualReceivers)
        if (manual.lightReceiver) {
            if (emits)
                manual.lightReceiver->AddLightSource(*this, manual.brightness);
            else
                manual.lightReceiver->RemoveLightSource(*this);
        }
    if (!emits) // when emitting, Update lights them
        for (const ReceiverData& receiver : receiversInRange)
            if (receiver.lightReceiver)
                receiver.lightReceiver->RemoveLightSource(*this);
    // The manager ignores a source it already has and the removal of one it does not know, so
    // repeated calls do not count a light twice.
    if (LightsManager* lights = LightsManager::Instance()) {
        if (emits)
            lights->AddLightSource(*this);
        else
            lights->RemoveLightSource(*this);
    }
}

void LightSource::TriggerEnter(Collider& other)
{
    auto* receiver = IsColliderFromLightSystem(other) ? other.GetInParents<LightReceiver>() : nullptr;
    const auto receiverOf = [](const auto& data) { return data.lightReceiver.Get(); };
    // Manual receivers are left out because a receiver stores one value per source, and the
    // distance-based light would overwrite the fixed brightness.
    if (!receiver || std::ranges::count(manualReceivers, receiver, receiverOf) > 0)
        return;
    // Colliders of the same receiver share one entry, so a receiver with two of them stays lit
    // until both have left.
    auto known = std::ranges::find(receiversInRange, receiver, receiverOf);
    if (known == receiversInRange.end())
        known = receiversInRange.insert(known, {receiver, {}});
    known->colliders.emplace_back(other);
    LightAgain();
}

void LightSource::TriggerExit(Collider& other)
{
    // Withdraws the light when the last collider leaves. This must come before the erase below,
    // which drops the entry and its reference to the receiver.
    for (ReceiverData& receiver : receiversInRange)
        if (std::erase(receiver.colliders, Ref(other)) > 0 && receiver.colliders.empty() && receiver.lightReceiver)
            receiver.lightReceiver->RemoveLightSource(*this);
    std::erase_if(receiversInRange, [](const ReceiverData& receiver) { return receiver.colliders.empty(); });
}

void LightSource::Update()
{
    // Calling front() relies on every entry having at least one collider, which TriggerEnter and
    // TriggerExit maintain.
    if (EmitsLight())
        for (const ReceiverData& receiver : receiversInRange)
            if (receiver.lightReceiver && receiver.colliders.front())
                receiver.lightReceiver->AddLightSource(*this, LightFor(receiver));
    SetFrames(false); // until something moves
}

float LightSource::LightFor(const ReceiverData& receiver) const
{
    const Vec2 center = GetTransform().ToWorld(centerOffset).XY();
    // Uses the nearer of the first collider's closest point and the receiver's centre.
    const float distance = std::min(Distance(center, receiver.colliders.front()->ClosestPoint(center)),
                                    Distance(center, receiver.lightReceiver->GetItemCenter()));
    // With radius 4 and distance 1, way is 0.25; a falloff of 0.75 there and a maximum strength of
    // 0.5 give 0.375. Past the radius way stays at 1, and without a falloff asset the full
    // strength applies at any distance.
    const float way = radius > 0 ? std::min(distance / radius, 1.0f) : 0;
    return falloffSO ? Clamp01(falloffSO->FalloffCurve().At(way)) * MaxStrength() : MaxStrength();
}

} // namespace LightsSystem
