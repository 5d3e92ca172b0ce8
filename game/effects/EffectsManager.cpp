/*
 * Copies particle templates onto items or positions and, for steam and dragging effects, remembers
 * which copy belongs to which item. EffectsOf is the shared lookup behind starting and stopping
 * these. Steam is removed at once when replaced, whereas dragging effects are stopped and left to
 * die out, so several may overlap. Change puffs are not remembered.
 */
#include "game/effects/EffectsManager.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"

using engine::ParticleSystem;
using engine::Vec2;

namespace VidorudIvode {

void EffectsManager::Fields(engine::FieldVisitor& f)
{
    f("itemChangeParticles", itemChangeParticles);
    f("whileDraggingParticles", whileDraggingParticles);
    f("hotItemParticles", hotItemParticles);
}

ParticleSystem& EffectsManager::SpawnOnItem(ItemDraggable& item, const ParticleSystem& effect)
{
    ParticleSystem& copy = Copy(effect);
    copy.GetTransform().SetPosition({item.GetBoundsCollider()->GetCenterPos(), 0});
    copy.GetTransform().SetAngles({});
    // The effect hangs under the item's visual container if there is one, otherwise under the item
    // itself.
    copy.GetObject().SetParent(item.VisualContainer() ? item.VisualContainer() : &item.GetObject());
    return copy;
}

ParticleSystem& EffectsManager::SpawnParticlesForItem(ItemDraggable& item, const ParticleSystem& effect)
{
    ParticleSystem& copy = SpawnOnItem(item, effect);
    // Without an item change template the reference falls back to 1 by 1. Nested systems are all
    // fitted with the same pair of sizes.
    const Vec2 reference = itemChangeParticles ? itemChangeParticles->Shape().scale.XY() : Vec2{1, 1};
    for (ParticleSystem* part : copy.GetAllInChildren<ParticleSystem>(true))
        part->FitTo(item.GetBoundsCollider()->GetSize(true), reference);
    return copy;
}

ParticleSystem& EffectsManager::SpawnParticlesAtPosition(const ParticleSystem& effect, Vec2 position)
{
    ParticleSystem& copy = Copy(effect);
    copy.GetTransform().SetPosition({position, 0});
    copy.GetTransform().SetAngles({});
    return copy;
}

void EffectsManager::SpawnItemChangeParticles(ItemBase& item)
{
    if (auto* draggable = item.As<ItemDraggable>(); draggable && itemChangeParticles)
        SpawnOnItem(*draggable, *itemChangeParticles);
}

void EffectsManager::SpawnChangeParticles(ItemBase& parent, Vec2 position)
{
    if (!itemChangeParticles)
        return;
    engine::Object& puff = SpawnParticlesAtPosition(*itemChangeParticles, position).GetObject();
    puff.SetParent(&parent.GetObject());
    engine::Tween::Call(puff, ITEM_CHANGE_PARTICLES_LIFETIME, [&puff] { Destroy(puff); });
}

std::vector<ParticleSystem*> EffectsManager::EffectsOf(const ItemBase& item, ItemEffects& all)
{
    // This is the only place where the lists shrink. Pairs with a lost item or effect go first, so
    // the pointers returned are never null.
    std::erase_if(all, [](const ItemEffect& e) { return !e.item || !e.effect; });
    std::vector<ParticleSystem*> found;
    for (const ItemEffect& e : all)
        if (e.item == &item)
            found.push_back(e.effect.Get());
    return found;
}

void EffectsManager::SpawnSteam(ItemBase& item, float seconds)
{
    auto* draggable = item.As<ItemDraggable>();
    if (!draggable || !hotItemParticles)
        return;
    // Removing the old steam first keeps an item to one steam effect, whether it came from a hot
    // item or a hot liquid.
    StopHotItemParticles(item);
    ParticleSystem& effect = SpawnParticlesForItem(*draggable, *hotItemParticles);
    // The copy is halted and emptied before its duration changes, then played from the beginning.
    effect.StopAndClear();
    effect.SetDuration(seconds);
    effect.SetWhenOver(engine::ParticlesOver::Destroy);
    effect.Play();
    steam.push_back({item, effect});
}

void EffectsManager::StopHotItemParticles(ItemBase& item)
{
    // EffectsOf returns a separate vector, so destroying effects here does not disturb the loop.
    // Their entries in steam go at the next lookup.
    for (ParticleSystem* effect : EffectsOf(item, steam))
        DestroyNow(effect->GetObject());
}

void EffectsManager::SpawnWhileDraggingParticles(ItemBase& item)
{
    auto* draggable = item.As<ItemDraggable>();
    // Stopped effects count too until they are destroyed, so a sixth quick stroke adds nothing
    // while five are still around.
    if (!draggable || !whileDraggingParticles || EffectsOf(item, whileDragging).size() >= MAX_WHILE_DRAGGING_PARTICLES)
        return;
    StopWhileDraggingParticles(item);
    whileDragging.push_back({item, SpawnParticlesForItem(*draggable, *whileDraggingParticles)});
}

void EffectsManager::StopWhileDraggingParticles(ItemBase& item)
{
    for (ParticleSystem* effect : EffectsOf(item, whileDragging)) {
        // Without this skip, each further stroke would give an already stopped effect another
        // destroy timer.
        if (!effect->IsPlaying() && effect->IsOn())
            continue; // stopped before; but what is hidden with its item would start again with it
        effect->Stop();
        engine::Object& object = effect->GetObject();
        // Waits one full duration after the stop, leaving time for particles already emitted.
        engine::Tween::Call(object, effect->Duration(), [&object] { Destroy(object); });
    }
}

} // namespace VidorudIvode
