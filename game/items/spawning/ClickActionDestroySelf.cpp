/*
 * Destroys an item when it is tapped, after starting an optional particle effect and its sounds.
 * Both start before the item goes, because the effect takes its place and its draw order from it.
 * Validate fills an unset selfItem from the parents, and a tap does nothing without one or while
 * the item is already being destroyed.
 */
#include "game/items/spawning/ClickActionDestroySelf.h"

#include "engine/core/Log.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "engine/render/SortingGroup.h"
#include "game/core/names/AudioClipName.h"
#include "game/effects/EffectsManager.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/OrderController.h"
#include "game/sound/Sounds.h"

namespace VidorudIvode {

void ClickActionDestroySelf::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("spawnParticles", spawnParticles);
    f("destroyParticles", destroyParticles);
    f("spawnAtComponentPosition", spawnAtComponentPosition);
    f("selfItem", selfItem);
    f("audioClips", audioClips);
}

void ClickActionDestroySelf::Validate()
{
    if (!selfItem)
        selfItem = GetInParents<ItemBase>();
    if (spawnParticles && !destroyParticles)
        engine::LogError("Particles are not set!");
}

void ClickActionDestroySelf::ExecuteClickAction()
{
    if (!selfItem || selfItem->IsBeingDestroyed())
        return;
    // A failed effect is not a reason to stop: the sounds still play and the item is still
    // destroyed.
    if (engine::ParticleSystem* effect = spawnParticles ? SpawnParticles() : nullptr)
        LeaveBehind(effect->GetObject());
    for (const SoundSystem::AudioClipName clip : audioClips)
        SoundSystem::PlayAt(clip, *this);
    selfItem->DestroyItem(true, true);
}

engine::ParticleSystem* ClickActionDestroySelf::SpawnParticles() const
{
    EffectsManager* effects = EffectsManager::Instance();
    if (!effects || !destroyParticles)
        return nullptr;
    // This position comes from the component's own transform, so it works for an item of any type.
    // The fitted effect below needs an ItemDraggable and otherwise logs an error and gives null.
    if (spawnAtComponentPosition)
        return &effects->SpawnParticlesAtPosition(*destroyParticles, GetTransform().Position().XY());
    if (auto* draggable = selfItem->As<ItemDraggable>())
        return &effects->SpawnParticlesForItem(*draggable, *destroyParticles);
    engine::LogError("selfItem is not of type ItemDraggable and cannot spawn particles for item.");
    return nullptr;
}

/// The effect outlives the item, and is drawn where the item was.
void ClickActionDestroySelf::LeaveBehind(engine::Object& effect) const
{
    effect.SetParent(nullptr);
    const OrderController* order = selfItem->GetOrderController();
    // Without an order controller the effect keeps the sorting it came with.
    if (!order)
        return;
    auto& group = effect.GetOrAdd<engine::SortingGroup>();
    group.SetOrder(order->GetSortingOrder());
    group.SetSortingLayer(order->GetSortingLayerID());
}

} // namespace VidorudIvode
