#pragma once

#include "engine/core/Vec.h"
#include "engine/particles/ParticleSystem.h"
#include "game/core/MonoSingleton.h"
#include "game/items/Forward.h"

#include <vector>

namespace VidorudIvode {

/// Puffs, steam and sparks that tell what happens to an item. Those that cover an item are as large
/// as it is, and go where it goes.
class EffectsManager final : public MonoSingleton<EffectsManager> {
public:
    using ParticleSystem = engine::ParticleSystem;

    ParticleSystem& SpawnParticlesForItem(ItemDraggable& item, const ParticleSystem& effect);
    ParticleSystem& SpawnParticlesAtPosition(const ParticleSystem& effect, engine::Vec2 position);

    /// The item has become another: replaced, cut, filled.
    void SpawnItemChangeParticles(ItemBase& item);
    void SpawnChangeParticles(ItemBase& parent, engine::Vec2 position);

    void SpawnHotItemParticles(ItemBase& item) { SpawnSteam(item, HOT_ITEM_PARTICLES_DURATION); }
    void SpawnHotLiquidParticles(ItemBase& item) { SpawnSteam(item, HOT_LIQUID_PARTICLES_DURATION); }
    void StopHotItemParticles(ItemBase& item);

    /// For each stroke of work on the item.
    void SpawnWhileDraggingParticles(ItemBase& item);
    void StopWhileDraggingParticles(ItemBase& item);

    void Fields(engine::FieldVisitor& f) override;

private:
    static constexpr size_t MAX_WHILE_DRAGGING_PARTICLES = 5; // for each item
    static constexpr float HOT_ITEM_PARTICLES_DURATION = 5;
    static constexpr float HOT_LIQUID_PARTICLES_DURATION = 8;
    static constexpr float ITEM_CHANGE_PARTICLES_LIFETIME = 3;

    /// An effect on an item, as long as both are there.
    struct ItemEffect {
        engine::Ref<ItemBase> item;
        engine::Ref<ParticleSystem> effect;
    };
    using ItemEffects = std::vector<ItemEffect>;
    static std::vector<ParticleSystem*> EffectsOf(const ItemBase& item, ItemEffects& all);

    static ParticleSystem& SpawnOnItem(ItemDraggable& item, const ParticleSystem& effect);
    void SpawnSteam(ItemBase& item, float seconds);

    engine::Ref<ParticleSystem> itemChangeParticles; // whose shape tells the size that effects are made for
    engine::Ref<ParticleSystem> whileDraggingParticles;
    engine::Ref<ParticleSystem> hotItemParticles;
    ItemEffects whileDragging;
    ItemEffects steam;
};

} // namespace VidorudIvode
