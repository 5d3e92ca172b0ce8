#pragma once

#include "engine/particles/ParticleSystem.h"
#include "game/items/actions/PendingCalls.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/catalogue/Category.h"

#include <functional>
#include <optional>

namespace VidorudIvode {

/// The wearer's side of makeup, dye and foam: a change that waits until the tool has stayed long enough.
class CareReceiver : public ActionBase {
public:
    /// Cancels the tool's pending change.
    void StopAction(ItemBase& tool) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    bool IsPending() const { return !pendingChanges.IsEmpty(); }
    /// True, with an error logged, while a change is pending.
    bool RefuseWhilePending() const;
    /// The interaction particles play until `change` runs, which gets the tool. Without a tint they keep their colour.
    void Schedule(ItemBase& tool, float seconds, std::optional<engine::Color> tint,
                  std::function<void(ItemBase&)> change);
    void PlayApplyParticles(std::optional<engine::Color> tint) const;

    /// True for an eyeshadow selector when any eyeshadow is worn.
    bool IsWorn(const ItemBaseSO& item) const;
    /// Puts on a copy of the item without saving it. False when it is worn already.
    bool TryPutOn(ItemBaseSO& item) const;
    /// False, without a log message, for a category that is not makeup.
    static bool PlayMakeupSound(Category category, const engine::Component& source);

    engine::Ref<AttachmentsHandler> attachmentsHandler;

private:
    void StopInteractionParticles() const;

    engine::Ref<engine::ParticleSystem> interactionParticles; // optional, as is the next
    engine::Ref<engine::ParticleSystem> onApplyParticles;
    PendingCalls pendingChanges;
};

} // namespace VidorudIvode
