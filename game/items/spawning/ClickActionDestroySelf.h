#pragma once

#include "game/core/names/Forward.h"
#include "game/items/Forward.h"
#include "game/items/clicks/ClickActionBase.h"

#include <vector>

namespace engine {
class ParticleSystem;
}

namespace VidorudIvode {

/// A tap destroys the item for good, with particles and sounds: a soap bubble.
class ClickActionDestroySelf final : public ClickActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;

private:
    engine::ParticleSystem* SpawnParticles() const;
    void LeaveBehind(engine::Object& effect) const;

    bool spawnParticles = false;
    engine::Ref<engine::ParticleSystem> destroyParticles; // a template
    bool spawnAtComponentPosition = false;                // else fitted to the item
    engine::Ref<ItemBase> selfItem;
    std::vector<SoundSystem::AudioClipName> audioClips;
};

} // namespace VidorudIvode
