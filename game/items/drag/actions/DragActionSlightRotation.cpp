#include "game/items/drag/actions/DragActionSlightRotation.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/food/ActionIngredientProvide.h"
#include "game/food/ItemIngredients.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/items/looks/ItemVisualController.h"
#include "game/lights/LitColorBase.h"

using engine::Tween;

namespace VidorudIvode {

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
    if (!particles || !particlesColorCurrIngredient || !itemIngredient)
        return;
    itemIngredient->OnIngredientAdded.Add(this, &DragActionSlightRotation::OnIngredientAdded);
    itemIngredient->OnIngredientRemoved.Add(this, &DragActionSlightRotation::OnIngredientRemoved);
}

void DragActionSlightRotation::OnDraggingStarted()
{
    visualController->SetLocalPosition(targetPos.XY(), ROTATION_DURATION);
    visualController->SetLocalRotation(targetRot, ROTATION_DURATION);
    if (!defaultBounds)
        defaultBounds = {boundsCol->GetBoxCollider().Size(), boundsCol->GetBoxCollider().Offset()};
    Tween::Cancel(tweenId);
    tweenId = Tween::Call(*this, ROTATION_DURATION, [this] { OnTilted(); });
}

void DragActionSlightRotation::OnTilted()
{
    PlayParticles();
    if (boundsColSet)
        boundsCol->SetBox(boundsTargetSize, boundsTargetOffset);
    if (boundsFollowStream && particles) {
        const Box stream = StreamBox();
        boundsCol->SetBox(stream.size, stream.offset);
    }
}

DragActionSlightRotation::Box DragActionSlightRotation::StreamBox() const
{
    constexpr engine::Vec2 kStream{0.5f, 1.7f}; // as far as the drops are seen to fall
    const engine::Vec2 spout = boundsCol->GetTransform().ToLocal(particles->GetTransform().Position()).XY();
    return {kStream, spout - engine::Vec2{0, kStream.y / 2}};
}

void DragActionSlightRotation::OnDraggingStopped()
{
    visualController->SetLocalPosition({}, ROTATION_DURATION);
    visualController->SetLocalRotation({}, ROTATION_DURATION);
    if ((boundsColSet || boundsFollowStream) && defaultBounds)
        boundsCol->SetBox(defaultBounds->size, defaultBounds->offset);
    Tween::Cancel(tweenId); // also without particles: it would resize the box of an item at rest
    if (particles)
        tweenId = Tween::Call(*this, ROTATION_DURATION, [this] { StopParticles(); });
}

void DragActionSlightRotation::PlayParticles()
{
    if (!particles)
        return;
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
    StopParticles();
    PlayParticles();
}

void DragActionSlightRotation::OnIngredientRemoved(ItemIngredientSO*, bool)
{
    if (dragController->IsDragging())
        StopParticles();
}

} // namespace VidorudIvode
