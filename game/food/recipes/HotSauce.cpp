/*
 * Marks food as having hot sauce and starts its particles. The providing action accepts food whose
 * receiver has no sauce yet, waits out its delay, and then Perform switches the receiver on. One
 * flag in the receiver serves as the saved record, as the answer to IsHotSauceEnabled and as the
 * bar to a second helping.
 */
#include "game/food/recipes/HotSauce.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/items/spawning/ItemChange.h"

namespace VidorudIvode {

void PlayParticlesData::Fields(engine::FieldVisitor& f) { f("playingParticles", playingParticles); }

void ActionHotSauceReceive::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("particles", particles);
    f.Getter("IsHotSauceEnabled", this, &ActionHotSauceReceive::IsHotSauceEnabled);
}

void ActionHotSauceReceive::Started()
{
    // Restore copies the flag without playing anything, so a flag that is already set gets its
    // particles here.
    if (IsHotSauceEnabled())
        EnableHotSauceParticles();
}

void ActionHotSauceReceive::EnableHotSauceParticles()
{
    particlesData.playingParticles = true;
    if (particles)
        particles->Play();
}

void ActionHotSauceReceive::Restore(const PlayParticlesData& record) { particlesData = record; }

PlayParticlesData ActionHotSauceReceive::State() const { return particlesData; }

void ActionHotSauceProvide::Fields(engine::FieldVisitor& f)
{
    DelayedAction::Fields(f);
    f("delayAction", delayAction);
}

bool ActionHotSauceProvide::CanInteractWith(ItemBase& food) const
{
    const auto* sauce = food.GetActionOfType<ActionHotSauceReceive>();
    return sauce && !sauce->IsHotSauceEnabled();
}

void ActionHotSauceProvide::Perform(ItemBase& food)
{
    // The food may have got sauce during the delay. Passing this check also means that the
    // receiver fetched below is not null.
    if (!CanInteractWith(food))
        return;
    food.GetActionOfType<ActionHotSauceReceive>()->EnableHotSauceParticles();
    ShowItemChange(food);
}

} // namespace VidorudIvode
