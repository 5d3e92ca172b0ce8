/*
 * Turns the items and liquids that enter the cauldron into a brew that remembers one ingredient at
 * a time. OnItemPlaced and OnLiquidReceived lead to AddIngredient, which asks the recipe manager
 * what the new ingredient makes with previousIngredient. A match goes to ShowResult; a mismatch
 * throws out the solid leftovers and recolours the liquid. A result waits in cachedResult while
 * its clip or delay runs, until FinishResult hands it out. Started needs Restore to have run
 * first, since it reads previousIngredient and isBrewed.
 */
#include "game/locations/manor/MoonlitManorCauldron.h"

#include "engine/assets/Assets.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/animation/AnimationsController.h"
#include "game/core/names/AudioClipName.h"
#include "game/core/records/RecordFiles.h"
#include "game/food/ActionIngredientProvide.h"
#include "game/food/ActionIngredientReceive.h"
#include "game/food/ItemIngredients.h"
#include "game/items/ItemDraggable.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/ReceiverBlock.h"
#include "game/placement/addons/TrashBinController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"

#include <algorithm>
#include <ranges>

namespace VidorudIvode {

namespace {

// Separate tracks let the bubbles loop on from Started while the liquid's clip is swapped.
constexpr int kBubblesTrack = 0;
constexpr int kLiquidTrack = 1;
constexpr float RECIPE_RESULT_ITEM_SPAWN_DELAY = 0.25f;
// Filled by ShowResult and cleared by FinishResult, so a name under this key means that a result
// is still owed.
constexpr const char* kResultKey = "moonlit_manor_cauldron_result";

} // namespace

void MoonlitManorCauldronData::Fields(engine::FieldVisitor& f)
{
    f("dissolved", dissolved);
    f("isBrewed", isBrewed);
}

void MoonlitManorCauldron::ColorReaction::Fields(engine::FieldVisitor& f)
{
    f("colorType", colorType);
    f("cauldronLiquidAnimation", cauldronLiquidAnimation);
    f("particles", particles);
}

void MoonlitManorCauldron::Fields(engine::FieldVisitor& f)
{
    f("recipeManager", recipeManager);
    f("overlapInteraction", overlapInteraction);
    f("placement", placement);
    f("trashBinController", trashBinController);
    f("ingredientReceiver", ingredientReceiver);
    f("itemIngredientsComponent", itemIngredientsComponent);
    f("glowLolipopPrefab", glowLolipopPrefab);
    f("catPrefab", catPrefab);
    f("itemSpawnAudioClip", itemSpawnAudioClip);
    f("liquidReceiveAudioClip", liquidReceiveAudioClip);
    f("ingredientColorReactions", ingredientColorReactions);
    f("animationsController", animationsController);
    f("bubblingAnimation", bubblingAnimation);
    f("defaultAnimation", defaultAnimation);
    f("defaultParticles", defaultParticles);
}

void MoonlitManorCauldron::Created()
{
    placement->OnItemPlaced.Add(this, &MoonlitManorCauldron::OnItemPlaced);
    ingredientReceiver->OnIngredientReceived.Add(this, &MoonlitManorCauldron::OnLiquidReceived);
    trashBinController->OnItemsRemoved.Add(this, &MoonlitManorCauldron::OnItemsRemoved);
}

void MoonlitManorCauldron::Started()
{
    animationsController->SetAnimation(bubblingAnimation, kBubblesTrack).SetLoop(true);
    cachedResult = engine::FromName<Result>(RecordFiles::Value(kResultKey)).value_or(Result::Default);
    FinishResult(); // the last visit ended during its animation
    if (previousIngredient) {
        if (!isBrewed)
            SwitchToColorOf(*previousIngredient);
        return;
    }
    // Nothing dissolved was restored, so the brew comes from what lies inside. The search runs
    // from the back and stops at the first ingredient. With previousIngredient null, AddIngredient
    // just sets the colour and cannot brew or eject anything here.
    const std::vector<ItemBase*> inside = ItemsInside();
    for (ItemBase* item : std::views::reverse(inside))
        if (const Ingredient* ingredient = recipeManager->IsItemPartOfAnyRecipe(*item))
            return AddIngredient(*ingredient);
}

// A dissolved ingredient has no item left to show for it, so its path is saved. One that stays as
// an item gives an empty path and false, and Started finds it again among the items inside.
MoonlitManorCauldronData MoonlitManorCauldron::State() const
{
    const bool hasDissolved = previousIngredient && !previousIngredient->isNonPerishableOnIncorrectRecipe;
    return {hasDissolved ? previousIngredient->Path() : std::string(), hasDissolved && isBrewed};
}

void MoonlitManorCauldron::Restore(const MoonlitManorCauldronData& record)
{
    if (!record.dissolved.empty())
        previousIngredient = engine::Assets::Find<Ingredient>(record.dissolved);
    isBrewed = record.isBrewed;
}

std::vector<ItemBase*> MoonlitManorCauldron::ItemsInside() const
{
    return placement->GetItemsContainer()->GetAllItemsInside(false);
}

// Compares addresses, which works because the recipe manager gives the same asset for equal item
// ids. A liquid ingredient gives null, as the item lookup holds solids alone.
ItemBase* MoonlitManorCauldron::FindInside(const Ingredient& ingredient) const
{
    for (ItemBase* item : ItemsInside())
        if (recipeManager->IsItemPartOfAnyRecipe(*item) == &ingredient)
            return item;
    return nullptr;
}

// Adding and ejecting items

void MoonlitManorCauldron::OnItemPlaced(ItemBase& item)
{
    // Whatever the item carries is dropped first, with the cauldron's own overlapInteraction
    // blocked for the length of this scope.
    if (item.HasItemsInsideContainer()) {
        const ReceiverBlock blocked({overlapInteraction});
        item.DropStackedItems();
    }
    if (EmptyFlask(item))
        return;
    const Ingredient* ingredient = recipeManager->IsItemPartOfAnyRecipe(item);
    if (!ingredient)
        return;
    // The ingredient is added before its item is destroyed, as it is worked out from the item. One
    // that is not perishable stays inside until AddIngredient uses it up or ejects it.
    AddIngredient(*ingredient);
    if (recipeManager->IsItemPerishableOnIncorrectRecipe(item))
        item.DestroyItem(true, true);
}

/// A flask that is dropped in pours its liquid and comes out again. False for anything else.
bool MoonlitManorCauldron::EmptyFlask(ItemBase& item)
{
    auto* flask = item.As<ItemDraggable>();
    const auto* provide = flask ? flask->GetActionOfType<ActionIngredientProvideAfterTime>() : nullptr;
    if (!provide || !provide->Ingredient() || !recipeManager->IsItemIngredientPartOfAnyRecipe(*provide->Ingredient()))
        return false;
    // The liquid is not added to the brew here: it goes through the receiver, whose event brings
    // it to OnLiquidReceived.
    if (cachedResult == Result::Default) // otherwise it has just been poured, and was let go over the result
        ingredientReceiver->TryToAddIngredient(*provide->Ingredient(), false);
    const ReceiverBlock blocked({overlapInteraction});
    flask->FindNewPlacement();
    return true;
}

void MoonlitManorCauldron::OnLiquidReceived(ItemIngredientSO& liquid)
{
    const Ingredient* ingredient = recipeManager->IsItemIngredientPartOfAnyRecipe(liquid);
    if (!ingredient)
        return;
    SoundSystem::PlayAt(liquidReceiveAudioClip, *this);
    AddIngredient(*ingredient);
    itemIngredientsComponent->RemoveIngredient(&liquid, false);
}

// Emptying the bin resets the brew only if its colour came from an item that is now gone. A
// dissolved ingredient cannot be taken out, and a second item of the same ingredient keeps the
// brew as it is. A pending result is still handed out.
void MoonlitManorCauldron::OnItemsRemoved(int)
{
    if (!previousIngredient || !previousIngredient->isNonPerishableOnIncorrectRecipe || FindInside(*previousIngredient))
        return;
    previousIngredient = nullptr;
    FinishResult();
    ShowDefaultLiquid();
}

// Brewing

void MoonlitManorCauldron::AddIngredient(const Ingredient& added)
{
    FinishResult(); // the next clip would cut it off
    if (!previousIngredient)
        return SwitchToColorOf(added);

    // A match leaves previousIngredient as it was: after A and then B, the brew still counts as A,
    // so the next ingredient is checked against A. After a mismatch it counts as the added one.
    const Result result = recipeManager->GetRecipeResult(added, *previousIngredient);
    if (result == Result::Default) {
        ThrowOutAllBut(added);
        return SwitchToColorOf(added);
    }
    // Items that stayed inside are used up by the recipe. Perishable ones are skipped, because
    // OnItemPlaced destroys the item itself and a liquid has none.
    for (const Ingredient* used : {previousIngredient.Get(), &added})
        if (ItemBase* item = used->isNonPerishableOnIncorrectRecipe ? FindInside(*used) : nullptr)
            item->DestroyItem(true, true);
    ShowResult(result);
}

void MoonlitManorCauldron::ThrowOutAllBut(const Ingredient& added)
{
    const ReceiverBlock blocked({overlapInteraction});
    // ItemsInside returns its own copy of the list, so items that leave the container do not
    // disturb the loop. Items that belong to no recipe stay where they are.
    for (ItemBase* item : ItemsInside()) {
        const Ingredient* ingredient = recipeManager->IsItemPartOfAnyRecipe(*item);
        auto* draggable = item->As<ItemDraggable>();
        if (draggable && ingredient && ingredient != &added && ingredient->isNonPerishableOnIncorrectRecipe)
            draggable->FindNewPlacement();
    }
}

void MoonlitManorCauldron::SwitchToColorOf(const Ingredient& ingredient)
{
    // Set before the colour lookup, so an ingredient without a reaction still counts for the next
    // mix, while the liquid keeps its present look.
    previousIngredient = ingredient;
    isBrewed = false;
    const auto reaction = std::ranges::find(ingredientColorReactions, ingredient.colorType, &ColorReaction::colorType);
    if (reaction == ingredientColorReactions.end())
        return;
    animationsController->SetAnimation(reaction->cauldronLiquidAnimation, kLiquidTrack).SetLoop(true);
    if (reaction->particles)
        reaction->particles->Play();
}

// Records the result at once and hands it out later, so leaving during the animation does not lose
// it: Started reads the key and finishes the job. previousIngredient is the one that went in
// first, which may decide the clip.
void MoonlitManorCauldron::ShowResult(Result result)
{
    cachedResult = result;
    isBrewed = true;
    RecordFiles::SetValue(kResultKey, std::string(engine::NameOf(result))); // its ingredients are gone
    const std::string clip = recipeManager->GetRecipeResultAnimation(result, *previousIngredient);
    if (clip.empty()) {
        ShowDefaultLiquid();
        if (defaultParticles)
            defaultParticles->Play();
        resultDelayId = engine::Tween::Call(*this, RECIPE_RESULT_ITEM_SPAWN_DELAY, [this] { FinishResult(); });
    } else {
        animationsController->SetAnimation(clip, kLiquidTrack).SetOnComplete(this, [this](engine::TrackEntry&) {
            FinishResult();
        });
    }
    SoundSystem::PlayAt(recipeManager->GetRecipeResultAudioClip(result), *this);
}

void MoonlitManorCauldron::FinishResult()
{
    // The exchange makes a second call do nothing, so a clip's callback that comes after an early
    // finish hands out no second item.
    const Result result = std::exchange(cachedResult, Result::Default);
    if (result == Result::Default)
        return;
    RecordFiles::SetValue(kResultKey, {});
    // A delay left running could end the next result too soon. If a new ingredient forces the
    // finish after 0.1 of the 0.25 seconds, the old call would still come 0.15 seconds later.
    engine::Tween::Cancel(resultDelayId);
    // The other results are effects without an item, and just return the liquid to its default
    // look.
    if (result == Result::Cat || result == Result::GlowPop) {
        const ReceiverBlock blocked({overlapInteraction});
        const engine::Vec2 mouth = placement->GetTransform().Position().XY();
        ItemDraggable::InstantiateItemAtTargetPos(result == Result::Cat ? *catPrefab : *glowLolipopPrefab, mouth,
                                                  mouth);
        SoundSystem::PlayAt(itemSpawnAudioClip, *this);
    }
    ShowDefaultLiquid();
}

void MoonlitManorCauldron::ShowDefaultLiquid()
{
    animationsController->SetAnimation(defaultAnimation, kLiquidTrack).SetLoop(true);
}

} // namespace VidorudIvode
