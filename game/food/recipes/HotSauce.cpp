#include "game/food/recipes/HotSauce.h"

#include "engine/reflection/Fields.h"
#include "engine/reflection/Records.h"
#include "game/items/ItemBase.h"
#include "game/items/spawning/ItemChange.h"

namespace VidorudIvode {

void ActionHotSauceReceive::PlayParticlesData::Fields(engine::FieldVisitor& f)
{
    f("playingParticles", playingParticles);
}

void ActionHotSauceReceive::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("particles", particles);
    f.Getter("IsHotSauceEnabled", this, &ActionHotSauceReceive::IsHotSauceEnabled);
}

void ActionHotSauceReceive::Started()
{
    if (IsHotSauceEnabled())
        EnableHotSauceParticles();
}

void ActionHotSauceReceive::EnableHotSauceParticles()
{
    particlesData.playingParticles = true;
    if (particles)
        particles->Play();
}

void ActionHotSauceReceive::LoadComponentDataFromJSON(const std::string& json)
{
    particlesData = {};
    engine::FromJson(json, particlesData);
}

std::string ActionHotSauceReceive::GetComponentDataJSON() const { return engine::ToJson(particlesData); }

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
    if (!CanInteractWith(food))
        return;
    food.GetActionOfType<ActionHotSauceReceive>()->EnableHotSauceParticles();
    ShowItemChange(food);
}

} // namespace VidorudIvode
