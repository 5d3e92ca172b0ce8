#pragma once

#include "engine/particles/ParticleSystem.h"
#include "game/care/TrackOnceHelper.h"
#include "game/items/actions/ActionBase.h"

#include <optional>

namespace VidorudIvode {

/// The tool's side of makeup and dye. It only shows particles during a contact: the receiver makes the change.
class CareProvider : public ActionBase {
public:
    TrackOnceHelper& GetTrackOnceHelper();
    /// Reports the category's colour change, unless the tool has reported since it was picked up.
    void TrackColorChange(Category category);
    engine::ParticleSystem* InteractParticleSystem() const { return interactParticleSystem.Get(); }

    void StartAction(ItemBase& other) override;
    void StopAction(ItemBase& other) override;

    void Fields(engine::FieldVisitor& f) override;

protected:
    bool IsCarried() const;

private:
    engine::Ref<engine::ParticleSystem> interactParticleSystem; // optional
    std::optional<TrackOnceHelper> trackOnceHelper;
};

} // namespace VidorudIvode
