#pragma once

#include "game/items/ItemBase.h"
#include "game/items/actions/PendingCalls.h"
#include "game/items/spawning/ItemFilter.h"

namespace engine {
class ParticleSystem;
}

namespace VidorudIvode {

/// A carried item that is held to this one for a time becomes another under the same finger: an empty
/// cone at the ice cream. With the activate time OnDragFinish, one that is let go there does so too.
class ActionItemSwapAfterTime final : public ActionBase {
public:
    bool CanInteractWith(ItemBase& carried) const override;
    void StartAction(ItemBase& carried) override;
    void StopAction(ItemBase& carried) override;

    void Fields(engine::FieldVisitor& f) override;

private:
    void StopParticlesIfIdle();
    void Swap(ItemDraggable& carried);
    void ReleaseReplacement();
    void ForgetReplacement();

    float swapAfter = 0;
    engine::Ref<ItemDraggable> replacementItem; // a template
    bool playParticlesOnInteraction = false;
    engine::Ref<engine::ParticleSystem> interactionParticles;
    ItemFilter filter;

    engine::Ref<ItemDraggable> spawnedItem; // the last replacement, until its first drop
    PendingCalls pendingSwaps;
};

} // namespace VidorudIvode
