/*
 * Tilts the item's visual on pickup and starts the effects only after ROTATION_DURATION, through a
 * delayed call to OnTilted. OnTilted plays the particles, may set a fixed bounds box, and may
 * start FollowStream, which keeps refitting the box to the stream. Putting the item down undoes
 * this in reverse, with the particles stopping last. tweenId holds either the pending OnTilted or
 * the pending StopParticles, so a new pickup or drop replaces whichever is waiting.
 */
#include "game/items/drag/actions/DragActionSlightRotation.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/food/ActionIngredientProvide.h"
#include "game/food/ItemIngredients.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/items/looks/ItemVisualController.h"
#include "game/lights/LitColorBase.h"
#include "game/placement/OverlapInteraction.h"

#include <algorithm>
#include <vector>

using engine::Tween;

namespace VidorudIvode {

namespace {

constexpr float kStreamWidth = 0.5f;
// Used when nothing receives the stream, and as the lower limit when something does.
constexpr float kShortestStream = 1.7f;
constexpr float kLongestStream = 7;

} // namespace

void DragActionSlightRotation::Fields(engine::FieldVisitor& f)
{
    DragActionBase::Fields(f);
    f("particles", particles);
    f("ingredientProvide", ingredientProvide);
    f("particlesColorCurrIngredient", particlesColorCurrIngredient);
    f("itemIngredient", itemIngredient);
    f("boundsCol", boundsCol);
    f("visualController", visualController);
    f("targetPos", targetPos);
    f("targetRot", targetRot);
    f("boundsFollowStream", boundsFollowStream);
    f("boundsColSet", boundsColSet);
    f("boundsTargetOffset", boundsTargetOffset);
    f("boundsTargetSize", boundsTargetSize);
}

void DragActionSlightRotation::Validate()
{
    DragActionBase::Validate();
    if (!boundsCol)
        boundsCol = AutoSerializerItems::FindInItem<BoundsCollider>(*this);
    if (!visualController)
        visualController = AutoSerializerItems::FindInItem<ItemVisualController>(*this);
}

void DragActionSlightRotation::Started()
{
    if (particles && particlesColorCurrIngredient && ingredientProvide && ingredientProvide->Ingredient())
        SetParticlesColor(ingredientProvide->Ingredient()->Color);
    // The ingredient events matter only when the particles take their colour from the item's
    // ingredient.
    if (!particles || !particlesColorCurrIngredient || !itemIngredient)
        return;
    itemIngredient->OnIngredientAdded.Add(this, &DragActionSlightRotation::OnIngredientAdded);
    itemIngredient->OnIngredientRemoved.Add(this, &DragActionSlightRotation::OnIngredientRemoved);
}

void DragActionSlightRotation::OnDraggingStarted()
{
    visualController->SetLocalPosition(targetPos.XY(), ROTATION_DURATION);
    visualController->SetLocalRotation(targetRot, ROTATION_DURATION);
    // Recorded on the first pickup only, before this action has changed the box, so a later pickup
    // cannot take a changed box for the default.
    if (!defaultBounds)
        defaultBounds = {boundsCol->GetBoxCollider().Size(), boundsCol->GetBoxCollider().Offset()};
    // A pickup within 0.3 s of a drop cancels the StopParticles still waiting from that drop, so
    // it cannot cut into the new pour.
    Tween::Cancel(tweenId);
    tweenId = Tween::Call(*this, ROTATION_DURATION, [this] { OnTilted(); });
}

void DragActionSlightRotation::OnTilted()
{
    // The box changes below apply even when an empty item makes PlayParticles pour nothing.
    PlayParticles();
    if (boundsColSet)
        boundsCol->SetBox(boundsTargetSize, boundsTargetOffset);
    if (boundsFollowStream)
        streamRoutine = StartRoutine(FollowStream());
}

/// The stream falls into the nearest receiver below, and the item touches only what its stream touches.
engine::Routine DragActionSlightRotation::FollowStream()
{
    // Runs for as long as the particles exist, so OnDraggingStopped has to end it.
    while (particles) {
        const engine::Vec3 spout = particles->GetTransform().Position();
        const engine::Vec2 size{kStreamWidth, StreamLength(spout.XY())};
        // Box offsets refer to the centre, so half the length is subtracted to put the top edge at
        // the spout. With the spout at local (1, 2) and a length of 4, the centre is (1, 0) and
        // the box spans y from 2 down to -2.
        boundsCol->SetBox(size, boundsCol->GetTransform().ToLocal(spout).XY() - engine::Vec2{0, size.y / 2});
        particles->SetFall(size.y);
        co_await engine::Seconds(0.1f);
    }
}

float DragActionSlightRotation::StreamLength(engine::Vec2 spout) const
{
    std::vector<engine::Collider*> below;
    // The search box is centred half its height below the spout, so it reaches from the spout down
    // to kLongestStream.
    engine::Physics::OverlapBox(below, spout - engine::Vec2{0, kLongestStream / 2}, {kStreamWidth, kLongestStream}, 0,
                                engine::Layers::Mask({"Overlap"}));
    float length = kLongestStream;
    bool isReceived = false;
    for (const engine::Collider* collider : below)
        if (const auto* receiver = collider->Get<OverlapInteraction>(); receiver && PoursInto(*receiver)) {
            // Measured to the middle of the receiver, and the nearest one wins. With the spout at
            // y 10, centres at 7 and 5 give a length of 3; a centre at 9 gives 1, which is raised
            // to 1.7 below.
            length = std::min(length, spout.y - collider->Bounds().Center().y);
            isReceived = true;
        }
    return isReceived ? std::max(length, kShortestStream) : kShortestStream;
}

bool DragActionSlightRotation::PoursInto(const OverlapInteraction& receiver) const
{
    ItemBase* item = receiver.SelfItem();
    // The item's own colliders can lie under the spout, so it must not count as its own receiver.
    // Others count only if one of this item's WhileDragging actions can interact with them.
    return item && item != selfItem && !receiver.BlockInteraction &&
           std::ranges::any_of(selfItem->GetActions(), [&](const engine::Ref<ActionBase>& action) {
               return action && action->GetActivateTime() == ActivateTime::WhileDragging &&
                      action->CanInteractWith(*item);
           });
}

void DragActionSlightRotation::OnDraggingStopped()
{
    visualController->SetLocalPosition({}, ROTATION_DURATION);
    visualController->SetLocalRotation({}, ROTATION_DURATION);
    // Must end before the default box is restored for good; a routine still running would fit the
    // box to the stream again on its next step.
    StopRoutine(streamRoutine);
    if ((boundsColSet || boundsFollowStream) && defaultBounds)
        boundsCol->SetBox(defaultBounds->size, defaultBounds->offset);
    Tween::Cancel(tweenId); // also without particles: it would resize the box of an item at rest
    // The particles run on while the item turns upright and stop when that movement is due to end.
    if (particles)
        tweenId = Tween::Call(*this, ROTATION_DURATION, [this] { StopParticles(); });
}

void DragActionSlightRotation::PlayParticles()
{
    if (!particles)
        return;
    // The colour is read afresh at each start, since the ingredient may have changed. Without
    // itemIngredient the particles keep the colour they have, such as the one set in Started.
    if (particlesColorCurrIngredient && itemIngredient) {
        if (!itemIngredient->HasIngredient())
            return;
        SetParticlesColor(itemIngredient->Ingredient()->Color);
    }
    particles->Play();
}

void DragActionSlightRotation::StopParticles()
{
    if (particles)
        particles->Stop();
}

// Callers check particles first; it is used here without a test.
void DragActionSlightRotation::SetParticlesColor(const engine::Color& color)
{
    particles->SetStartColor(color);
    if (auto* lit = particles->Get<LightsSystem::LitColorBase>())
        lit->ForceUpdate();
}

void DragActionSlightRotation::OnIngredientAdded(ItemIngredientSO*, bool)
{
    if (!dragController->IsDragging())
        return;
    // Restarted so that PlayParticles picks up the new ingredient's colour.
    StopParticles();
    PlayParticles();
}

void DragActionSlightRotation::OnIngredientRemoved(ItemIngredientSO*, bool)
{
    if (dragController->IsDragging())
        StopParticles();
}

} // namespace VidorudIvode
