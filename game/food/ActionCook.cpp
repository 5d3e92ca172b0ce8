/*
 * Cooks an item step by step while a heat source acts on it. StartAction starts the sizzle and the
 * Cook routine, which waits out the current state's duration and then calls ChangeCookStateToNext
 * for the effects and the result of the step. SetCookState is the quiet core shared by cooking,
 * copying and loading: it sets the state, loads its parameters into activeParams and refreshes the
 * look. StopAction ends the routine, the particles and the sound but keeps the state reached.
 */
#include "game/food/ActionCook.h"

#include "engine/core/Log.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/core/names/AudioClipName.h"
#include "game/food/FoodStats.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemID.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/spawning/ItemChange.h"
#include "game/placement/InteractionsController.h"

#include <algorithm>
#include <utility>

using SoundSystem::AudioClipName;

namespace VidorudIvode {

namespace {

// Burnt and None both lead to Raw.
ActionCook::CookState NextState(ActionCook::CookState state)
{
    using enum ActionCook::CookState;
    return state == Raw ? Baked : state == Baked ? Burnt : Raw;
}

} // namespace

void ActionCook::CookParams::Fields(engine::FieldVisitor& f)
{
    f("State", State);
    f("Duration", Duration);
    f("CookingParticles", CookingParticles);
    f("FinishCookingParticles", FinishCookingParticles);
    f("UseSpriteChange", UseSpriteChange);
    f("sprite", sprite);
    f("color", color);
}

void ActionCook::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("itemSr", itemSr);
    f("destroyAfterCooking", destroyAfterCooking);
    f("bakesInto", bakesInto);
    f("cookParams", cookParams);
    f("currentState", currentState);
}

void ActionCook::Validate()
{
    ActionBase::Validate();
    if (!GetCookParams(currentState))
        engine::LogError("'{}' has no cook params for its starting state", Name());
}

void ActionCook::Created()
{
    ActionBase::Created();
    if (itemSr) {
        // Stored before SetCookState below, which may already change the sprite and the tint.
        // ApplyLook starts from these values each time.
        templateSprite = itemSr->GetSprite();
        templateColor = itemSr->GetColor();
    }
    SetCookState(currentState);
}

const ActionCook::CookParams* ActionCook::GetCookParams(CookState state) const
{
    // If two entries share a state, the first one counts. The result points into cookParams and is
    // valid as long as that list is not changed.
    const auto found = std::ranges::find(cookParams, state, &CookParams::State);
    return found == cookParams.end() ? nullptr : &*found;
}

void ActionCook::StartAction(ItemBase& source)
{
    // Ends an earlier run first, so that two routines never advance the same food.
    StopAction(source);
    sizzle.Start(AudioClipName::SFX_CookingSizzle, *this);
    cookRoutine = StartRoutine(Cook(source));
}

void ActionCook::StopAction(ItemBase&)
{
    // The id is set back to 0 because TakeCookState reads any other value as still cooking.
    StopRoutine(std::exchange(cookRoutine, 0));
    DestroyParticles();
    sizzle.Stop();
}

engine::Routine ActionCook::Cook(engine::Ref<ItemBase> source)
{
    // Each pass cooks one state, and activeParams already holds the next state's values when the
    // loop comes round. With 5 seconds for raw and 8 for baked, the food is baked after 5 and
    // burnt after 13.
    while (currentState != CookState::Burnt && !selfItem->IsBeingDestroyed()) {
        activeParticles = activeParams.CookingParticles ? &Copy(*activeParams.CookingParticles, &GetObject()) : nullptr;
        co_await engine::Seconds(activeParams.Duration);
        if (source) // a torch, or a hob
            InteractionsController::NoteWork(*source, *selfItem);
        ChangeCookStateToNext(true);
    }
}

void ActionCook::ChangeCookStateToNext(bool useFinishParticles)
{
    DestroyParticles();
    // Must come before SetCookState below: the finishing particles belong to the state that is
    // ending, and activeParams is about to be replaced.
    if (useFinishParticles && activeParams.FinishCookingParticles) {
        activeParticles = Copy(*activeParams.FinishCookingParticles, &GetObject());
        if (const BoundsCollider* bounds = selfItem->GetBoundsCollider())
            activeParticles->GetTransform().SetPosition({bounds->GetCenterPos(), GetTransform().Position().z});
    }

    SetCookState(NextState(currentState));
    SoundSystem::PlayAt(AudioClipName::SFX_CreatedObjectAppear, *this);
    if (currentState == CookState::Baked && selfItem->GetItemID().IsMatchingMainID(BUN_ITEM_ID))
        TrackFoodInteraction("cooked_bun");
    // Being replaced takes precedence: an item with `bakesInto` that has just been baked does not
    // reach the destroy branch, even if destroyAfterCooking is set.
    if (currentState == CookState::Baked && bakesInto)
        ShowItemChange(ReplaceItemWith(*bakesInto, *selfItem));
    else if (destroyAfterCooking)
        selfItem->DestroyItem(true, true);
}

void ActionCook::SetCookState(CookState state)
{
    currentState = state;
    if (const CookParams* params = GetCookParams(state))
        activeParams = *params;
    if (itemSr && !destroyAfterCooking)
        ApplyLook();
}

void ActionCook::CopyCookState(const ItemBase& from, ItemBase& to)
{
    const auto* source = from.GetActionOfType<ActionCook>();
    // Nothing happens if either item lacks this action. Only the state is copied; the target keeps
    // its own parameters and look.
    if (auto* target = to.GetActionOfType<ActionCook>(); source && target)
        target->TakeCookState(source->currentState);
}

/// Food made on a hot hob is already cooking, with the duration of its template's state.
void ActionCook::TakeCookState(CookState state)
{
    // Set first, so that a restart below waits for the new state's duration and not the old one's.
    SetCookState(state);
    if (cookRoutine != 0)
        StartAction(*selfItem);
}

/// Compounds the looks from raw up to the state, so that the result does not depend on how the food got there.
void ActionCook::ApplyLook()
{
    // Back to the template first. The tints below are multiplied, so without this they would
    // darken further with every call.
    itemSr->SetSprite(templateSprite.Get());
    itemSr->SetColor(templateColor);
    // The order matters: a later sprite replaces an earlier one, while tints build up. If raw
    // tints a channel by 0.8 and baked by 0.5, baked food shows 0.4 of the template's value.
    for (const CookState state : {CookState::Raw, CookState::Baked, CookState::Burnt, CookState::None}) {
        // None is 3 and would count as past burnt in a plain comparison, so it applies its own
        // entry alone. The other states take every entry up to their own.
        const bool isReached = currentState == CookState::None ? state == currentState : state <= currentState;
        const CookParams* params = isReached ? GetCookParams(state) : nullptr;
        if (params && params->UseSpriteChange)
            itemSr->SetSprite(params->sprite.Get());
        else if (params)
            itemSr->SetColor(itemSr->GetColor() * params->color);
    }
}

void ActionCook::DestroyParticles()
{
    if (activeParticles)
        Destroy(activeParticles->GetObject());
    // Cleared so that a later call does not destroy the same particles again.
    activeParticles = nullptr;
}

void ActionCook::Restore(const CookSaveData& record)
{
    const auto saved = static_cast<CookState>(record.State);
    // A saved number that matches no state has no name. It is ignored, and the food keeps the
    // state it already has.
    if (!engine::NameOf(saved).empty())
        SetCookState(saved);
}

CookSaveData ActionCook::State() const { return {static_cast<int>(currentState)}; }

} // namespace VidorudIvode
