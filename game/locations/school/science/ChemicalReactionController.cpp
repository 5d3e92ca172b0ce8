/*
 * Turns the content of a flask into effects. Events from ItemIngredients lead to two setters: one
 * shows a sprite with a looping sound, the other runs particles with a bubbling loop, and a
 * removal switches both off. Started subscribes and then calls the add handler itself, so a flask
 * that is already filled shows its effects from the beginning.
 */
#include "game/locations/school/science/ChemicalReactionController.h"

#include "engine/core/Random.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "game/analytics/Discoveries.h"
#include "game/analytics/Stats.h"
#include "game/core/Switches.h"
#include "game/core/names/AudioClipName.h"
#include "game/food/ItemIngredients.h"

#include <algorithm>

using SoundSystem::AudioClipName;

namespace VidorudIvode {

namespace {

constexpr auto BUBBLES_AUDIO_CLIP = AudioClipName::SFX_BubblesLoop;
constexpr auto SPARKLES_AUDIO_CLIP = AudioClipName::SFX_SparklesLoop;
constexpr auto SIZZLE_AUDIO_CLIP = AudioClipName::SFX_CookingSizzle;

} // namespace

void ChemicalReactionController::Fields(engine::FieldVisitor& f)
{
    f("itemIngredients", itemIngredients);
    f("reactionParticles", reactionParticles);
    f("playParticlesForIngredients", playParticlesForIngredients);
    f("rainbowIngredientMatch", rainbowIngredientMatch);
    f("rainbowSprite", rainbowSprite);
}

void ChemicalReactionController::Started()
{
    itemIngredients->OnIngredientAdded.Add(this, &ChemicalReactionController::OnIngredientAdded);
    itemIngredients->OnIngredientRemoved.Add(this, &ChemicalReactionController::OnIngredientRemoved);
    OnIngredientAdded(itemIngredients->Ingredient(), false);
}

void ChemicalReactionController::OnIngredientAdded(ItemIngredientSO* ingredient, bool)
{
    const auto isAdded = [&](const engine::Ref<ItemIngredientSO>& other) {
        return AreEqualAssets<IdHolderSO>(other.Get(), ingredient);
    };
    SetRainbow(isAdded(rainbowIngredientMatch));

    // The null test keeps an empty flask from matching an empty entry in the list, and makes the
    // use of ingredient below valid.
    const bool reacts = ingredient && std::ranges::any_of(playParticlesForIngredients, isAdded);
    SetBubbling(reacts);
    // Bubbling alone is not enough: the ingredient must also be a chemical. As Started comes
    // through here too, a flask that is filled from the start reports as well.
    if (reacts && ingredient->IsChemical())
        RuvuDiverAnalytics::ReportFirstUse(RuvuDiverAnalytics::Stats::MIXED_ANY_POTION);
}

void ChemicalReactionController::OnIngredientRemoved(ItemIngredientSO*, bool)
{
    SetRainbow(false);
    SetBubbling(false);
}

void ChemicalReactionController::SetRainbow(bool on)
{
    SetShown(rainbowSprite, on);
    // A draw of 0 gives the sizzle and any other the sparkles, chosen anew at each call.
    if (on)
        rainbowSound.Start(engine::Random::Whole(0, 2) == 0 ? SIZZLE_AUDIO_CLIP : SPARKLES_AUDIO_CLIP, *this);
    else
        rainbowSound.Stop();
}

void ChemicalReactionController::SetBubbling(bool on)
{
    // Particles that are already playing match neither branch and run on undisturbed. Without
    // particles both branches are skipped, and the sound below still follows the state.
    if (reactionParticles && !on)
        reactionParticles->Stop();
    else if (reactionParticles && !reactionParticles->IsPlaying())
        reactionParticles->Play();

    if (on)
        bubblesSound.Start(BUBBLES_AUDIO_CLIP, *this);
    else
        bubblesSound.Stop();
}

} // namespace VidorudIvode
