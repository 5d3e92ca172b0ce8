#pragma once

#include "engine/core/Rect.h"
#include "engine/scene/Component.h"
#include "game/people/bar/Forward.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

class ParticlesPooler;

/// The row of the bar: where avatars stand, and where they can be dropped.
class AvatarsContainer final : public engine::Component {
public:
    ItemsContainer& GetItemsContainer() const { return *itemsContainer; }
    void SetCollidersWidth(float width);
    /// In the world, around the row's own position.
    engine::Rect GetRect() const;
    void EnableInteractions(bool enable);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override { EnableInteractions(false); }

private:
    engine::Ref<engine::BoxCollider> avatarOverlapArea;
    engine::Ref<OverlapInteraction> overlapInteraction;
    engine::Ref<ItemsContainer> itemsContainer;
};

/// The puffs in which the avatars of a page appear.
class AvatarSelectionParticlesController final : public engine::Component {
public:
    void PlayParticleEffect(engine::Vec3 position);
    void ResetParticles();

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<ParticlesPooler> particlesPooler;
    float yOffset = 1;
    std::vector<engine::Ref<engine::ParticleSystem>> activeParticles;
};

} // namespace VidorudIvode
