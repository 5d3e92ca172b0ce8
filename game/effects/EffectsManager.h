#pragma once

#include "engine/core/Vec.h"
#include "engine/particles/ParticleSystem.h"
#include "game/core/MonoSingleton.h"
#include "game/items/Forward.h"

#include <vector>

namespace VidorudIvode {

/// Spawns puffs, steam and sparks on items.
/// Effects that cover an item are fitted to its size and parented to it.
class EffectsManager final : public MonoSingleton<EffectsManager> {
public:
    using ParticleSystem = engine::ParticleSystem;

    ParticleSystem& SpawnParticlesForItem(ItemDraggable& item, const ParticleSystem& effect);
    ParticleSystem& SpawnParticlesAtPosition(const ParticleSystem& effect, engine::Vec2 position);

    /// For an item that was replaced, cut or filled.
    void SpawnItemChangeParticles(ItemBase& item);
    void SpawnChangeParticles(ItemBase& parent, engine::Vec2 position);

    void SpawnHotItemParticles(ItemBase& item) { SpawnSteam(item, HOT_ITEM_PARTICLES_DURATION); }
    void SpawnHotLiquidParticles(ItemBase& item) { SpawnSteam(item, HOT_LIQUID_PARTICLES_DURATION); }
    void StopHotItemParticles(ItemBase& item);

    /// Call for each stroke of a tool on the item.
    void SpawnWhileDraggingParticles(ItemBase& item);
    void StopWhileDraggingParticles(ItemBase& item);

    void Fields(engine::FieldVisitor& f) override;

private:
    static constexpr size_t MAX_WHILE_DRAGGING_PARTICLES = 5; // per item
    static constexpr float HOT_ITEM_PARTICLES_DURATION = 5;
    static constexpr float HOT_LIQUID_PARTICLES_DURATION = 8;
    static constexpr float ITEM_CHANGE_PARTICLES_LIFETIME = 3;

    /// An effect attached to an item; dropped when either is destroyed.
    struct ItemEffect {
        engine::Ref<ItemBase> item;
        engine::Ref<ParticleSystem> effect;
    };
    using ItemEffects = std::vector<ItemEffect>;
    static std::vector<ParticleSystem*> EffectsOf(const ItemBase& item, ItemEffects& all);

    static ParticleSystem& SpawnOnItem(ItemDraggable& item, const ParticleSystem& effect);
    void SpawnSteam(ItemBase& item, float seconds);

    engine::Ref<ParticleSystem> itemChangeParticles; // its shape is the reference size for fitting effects
    engine::Ref<ParticleSystem> whileDraggingParticles;
    engine::Ref<ParticleSystem> hotItemParticles;
    ItemEffects whileDragging;
    ItemEffects steam;
};

} // namespace VidorudIvode
