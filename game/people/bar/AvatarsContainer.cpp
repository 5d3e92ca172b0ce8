/*
 * Holds the row's drop area and plays the puffs of its avatars. The row starts with interactions
 * blocked until EnableInteractions is called with true. Puffs are borrowed from a pool and
 * remembered in activeParticles; they go back when ResetParticles is called, even if they finished
 * long before.
 */
#include "game/people/bar/AvatarsContainer.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/core/ParticlesPooler.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/containers/ItemsContainer.h"

#include <utility>

namespace VidorudIvode {

void AvatarsContainer::Fields(engine::FieldVisitor& f)
{
    f("avatarOverlapArea", avatarOverlapArea);
    f("overlapInteraction", overlapInteraction);
    f("itemsContainer", itemsContainer);
}

void AvatarsContainer::SetCollidersWidth(float width)
{
    // The height set up on the collider is kept.
    avatarOverlapArea->SetSize({width, avatarOverlapArea->Size().y});
}

engine::Rect AvatarsContainer::GetRect() const
{
    return engine::Rect::At(avatarOverlapArea->GetTransform().Position().XY(), avatarOverlapArea->Size());
}

void AvatarsContainer::EnableInteractions(bool enable) { overlapInteraction->BlockInteraction = !enable; }

void AvatarSelectionParticlesController::Fields(engine::FieldVisitor& f)
{
    f("particlesPooler", particlesPooler);
    f("yOffset", yOffset);
}

void AvatarSelectionParticlesController::PlayParticleEffect(engine::Vec3 position)
{
    engine::ParticleSystem& puff = particlesPooler->GetPooledObject();
    puff.GetObject().SetParent(&GetObject()); // it moves and is drawn with the bar
    // Set after the change of parent, so that the new parent cannot shift the puff.
    puff.GetTransform().SetPosition(position + engine::Vec3{0, yOffset, 0});
    puff.GetObject().SetActive(true);
    puff.Play();
    activeParticles.emplace_back(puff);
}

void AvatarSelectionParticlesController::ResetParticles()
{
    // The list is emptied before the loop starts, so a puff is not handed back twice, and the loop
    // walks over the old contents.
    for (const engine::Ref<engine::ParticleSystem>& puff : std::exchange(activeParticles, {})) {
        puff->StopAndClear();
        particlesPooler->ReturnToPool(*puff);
    }
}

} // namespace VidorudIvode
