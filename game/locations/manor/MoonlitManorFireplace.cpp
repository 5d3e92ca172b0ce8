/*
 * Keeps the fire's look, sound and powder intake in step with the state changer. Started and
 * OnStateChanged set isLit and the plain fire first, then call UpdateFireEffects, which lets items
 * in the hearth pour their powder. Each powder received comes back through OnPowderReceived, which
 * tints the fire and swaps the particles.
 */
#include "game/locations/manor/MoonlitManorFireplace.h"

#include "engine/reflection/Fields.h"
#include "game/core/names/AudioClipName.h"
#include "game/food/ActionIngredientProvide.h"
#include "game/food/ActionIngredientReceive.h"
#include "game/food/ItemIngredients.h"
#include "game/items/ItemBase.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

void MoonlitManorFireplace::IngredientParticleSystem::Fields(engine::FieldVisitor& f)
{
    f("ingredient", ingredient);
    f("particleSystem", particleSystem);
}

void MoonlitManorFireplace::Fields(engine::FieldVisitor& f)
{
    f("ingredientReceiverCollider", ingredientReceiverCollider);
    f("ingredientReceiver", ingredientReceiver);
    f("itemIngredients", itemIngredients);
    f("fireRenderer", fireRenderer);
    f("stateChanger", stateChanger);
    f("placementBase", placementBase);
    f("particleSystems", particleSystems);
    f("defaultFireColor", defaultFireColor);
    f("fireLoopVolume", fireLoopVolume);
}

void MoonlitManorFireplace::Created()
{
    // Taken before UpdateFireEffects can shrink the collider to zero, or the full size would be
    // lost.
    initialIngredientColliderSize = ingredientReceiverCollider->Size();
    ingredientReceiver->OnIngredientReceived.Add(this, &MoonlitManorFireplace::OnPowderReceived);
    stateChanger->OnClickStateChanged.Add(this, &MoonlitManorFireplace::OnStateChanged);
    placementBase->OnItemPlaced.Add(this, [](ItemBase& item) { item.DropStackedItems(); });
}

void MoonlitManorFireplace::Started()
{
    isLit = stateChanger->CurrentState() == STATE_CHANGER_STATE_LIT;
    if (isLit)
        PlayParticlesOf(nullptr);
    UpdateFireEffects();
}

void MoonlitManorFireplace::OnStateChanged(int state, bool)
{
    // A repeated state is ignored, so the sound and particles do not restart. Any state but 1
    // counts as out.
    if (isLit == (state == STATE_CHANGER_STATE_LIT))
        return;
    isLit = !isLit;
    if (isLit) {
        PlayParticlesOf(nullptr);
        // Removes the tint of an earlier powder. This has to come before UpdateFireEffects, whose
        // powders may colour the new fire.
        fireRenderer->SetColor(defaultFireColor);
        fireLoop.FadeIn(SoundSystem::AudioClipName::SFX_FurnaceFire, *this, fireLoopVolume);
    } else {
        for (const IngredientParticleSystem& entry : particleSystems)
            entry.particleSystem->Stop();
        fireLoop.Stop();
    }
    UpdateFireEffects();
}

void MoonlitManorFireplace::UpdateFireEffects()
{
    fireRenderer->SetEnabled(isLit);
    // A collider of zero size keeps powder from being poured onto a dead hearth.
    ingredientReceiverCollider->SetSize(isLit ? initialIngredientColliderSize : engine::Vec2{});
    if (!isLit)
        return;
    // Powder holders already lying in the hearth start to pour as soon as the fire burns.
    for (const ItemBase* item : placementBase->GetItemsContainer()->GetAllItemsInside(false))
        if (auto* powder = item->GetActionOfType<ActionIngredientProvide>())
            powder->StartAction(*ingredientReceiver->SelfItem());
}

void MoonlitManorFireplace::OnPowderReceived(ItemIngredientSO& powder)
{
    fireRenderer->SetColor(powder.Color);
    if (isLit) // a pour may end just after the fire was put out
        PlayParticlesOf(&powder);
    itemIngredients->RemoveIngredient(&powder, true);
}

// Null picks the plain fire's entry. A powder without an entry stops all the particles, and leaves
// just its tint on the fire.
void MoonlitManorFireplace::PlayParticlesOf(const ItemIngredientSO* powder)
{
    for (const IngredientParticleSystem& entry : particleSystems)
        if (AreEqualAssets<IdHolderSO>(entry.ingredient.Get(), powder))
            entry.particleSystem->Play();
        else
            entry.particleSystem->Stop();
}

} // namespace VidorudIvode
