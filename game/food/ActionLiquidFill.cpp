/*
 * Keeps the liquid sprites of a cup in step with its ItemIngredients. Filling and consuming only
 * change that store; the sprites, the pouring sound and hasLiquid follow from its added and
 * removed events, which Created subscribes to. A delayed fill ends in the same FillLiquid, and
 * StopAction cancels it while it is pending.
 */
#include "game/food/ActionLiquidFill.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Material.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/time/Tween.h"
#include "game/core/names/AudioClipName.h"
#include "game/food/ItemIngredientSO.h"
#include "game/food/ItemIngredients.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemBase.h"
#include "game/items/spawning/ItemChange.h"
#include "game/sound/Sounds.h"

#include <utility>

using engine::Ref;
using engine::Tween;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

void ActionLiquidFill::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("liquidVisuals", liquidVisuals);
    f("consumeWhole", consumeWhole);
    f("ingredients", ingredients);
    f("autoSerializeIngredients", autoSerializeIngredients);
    f.Getter("HasLiquid", this, &ActionLiquidFill::HasLiquid);
}

void ActionLiquidFill::Validate()
{
    ActionBase::Validate();
    if (autoSerializeIngredients && !ingredients)
        ingredients = AutoSerializerItems::FindInItem<ItemIngredients>(*this);
    if (!ingredients)
        engine::LogError("'{}' is missing 'ingredients' reference", Name());
}

/// Saved contents arrive later through the added event, as not added by the player.
void ActionLiquidFill::Created()
{
    ActionBase::Created();
    // Empty entries must go before the materials are recorded: defaultMaterials[i] belongs to
    // liquidVisuals[i], and the later loops use each visual without a null check. Neither list may
    // change its order or size on its own afterwards.
    if (std::erase(liquidVisuals, nullptr) > 0)
        engine::LogWarning("The variable liquidVisuals of ActionLiquidFill has not been assigned");
    for (const Ref<engine::SpriteRenderer>& visual : liquidVisuals)
        defaultMaterials.emplace_back(visual->GetMaterial());

    ingredients->OnIngredientAdded.Add(this, &ActionLiquidFill::OnIngredientAdded);
    ingredients->OnIngredientRemoved.Add(this, &ActionLiquidFill::OnIngredientRemoved);
    // Contents that were there before the subscription raise no event here, so the handler is
    // called by hand. Passing false keeps the pouring sound from playing.
    if (ingredients->HasIngredient())
        OnIngredientAdded(ingredients->Ingredient(), false);
    else
        HideFillVisual();
}

void ActionLiquidFill::FillLiquid(ItemIngredientSO& ingredient)
{
    ingredients->AddIngredient(&ingredient, true);
    ShowItemChange(*selfItem);
}

void ActionLiquidFill::FillAfterDelay(ItemIngredientSO& ingredient, float delay, std::function<void()> onFillFinish)
{
    // One tween id is kept, so a new request replaces the one still waiting; two fills never wait
    // side by side.
    CancelFill();
    // The ingredient is held as a Ref and tested when the delay ends. If it is gone by then,
    // nothing is poured but onFillFinish still runs, so a caller waiting for it can go on.
    fillDelayTweenId = Tween::Call(*this, delay, [this, liquid = Ref(ingredient), finish = std::move(onFillFinish)] {
        if (liquid)
            FillLiquid(*liquid);
        if (finish)
            finish();
    });
}

void ActionLiquidFill::CancelFill() { Tween::Cancel(fillDelayTweenId); }

void ActionLiquidFill::ConsumeLiquid() { ingredients->ConsumeIngredient(); }

bool ActionLiquidFill::HasChemicalLiquid() const { return ingredients->HasChemical(); }

// A null ingredient changes neither the sprites nor hasLiquid. For a solid one ShowFillVisual
// hides the sprites, yet hasLiquid still becomes true.
void ActionLiquidFill::OnIngredientAdded(ItemIngredientSO* ingredient, bool addedByPlayer)
{
    if (!ingredient)
        return;
    if (addedByPlayer)
        SoundSystem::PlayAt(AudioClipName::SFX_WaterPourOneShot, *this);
    ShowFillVisual(*ingredient, addedByPlayer);
    hasLiquid = true;
}

void ActionLiquidFill::OnIngredientRemoved(ItemIngredientSO*, bool)
{
    HideFillVisual();
    hasLiquid = false;
}

void ActionLiquidFill::ShowFillVisual(const ItemIngredientSO& ingredient, bool)
{
    // Puts back the materials recorded in Created, so that one set through SetLiquidColorMaterial
    // for the last drink does not carry over to the next.
    for (size_t i = 0; i < liquidVisuals.size(); ++i)
        liquidVisuals[i]->SetMaterial(defaultMaterials[i].Get());
    if (ingredient.IsLiquid)
        SetLiquidColor(ingredient.Color);
    else
        HideFillVisual();
}

// Clears only the alpha and keeps the other colour channels, then switches the object off.
// SetLiquidColor reverses both steps, as it writes a whole colour and activates the object.
void ActionLiquidFill::HideFillVisual()
{
    for (const Ref<engine::SpriteRenderer>& visual : liquidVisuals) {
        visual->SetColor(visual->GetColor().WithAlpha(0));
        visual->GetObject().SetActive(false);
    }
}

void ActionLiquidFill::SetLiquidColor(engine::Color color)
{
    for (const Ref<engine::SpriteRenderer>& visual : liquidVisuals) {
        visual->SetColor(color);
        visual->GetObject().SetActive(true);
    }
}

void ActionLiquidFill::SetLiquidColorMaterial(engine::Material* material)
{
    for (const Ref<engine::SpriteRenderer>& visual : liquidVisuals) {
        visual->SetMaterial(material);
        visual->GetObject().SetActive(true);
    }
}

} // namespace VidorudIvode
