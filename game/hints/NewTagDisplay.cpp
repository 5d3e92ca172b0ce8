/*
 * Decides from saved data whether a map location carries its bouncing tag, and keeps the arrow
 * manager informed. Reaching the map runs the check, and a return to the intro hides a tag that is
 * showing. Show registers the tag for an edge arrow and Hide withdraws it, so a change to one
 * needs its match in the other.
 */
#include "game/hints/NewTagDisplay.h"

#include "engine/reflection/Fields.h"
#include "game/core/names/SceneNames.h"
#include "game/hints/NewTagIndicatorManager.h"
#include "services/base/SavedData.h"

using Kivorra::SavedData;

namespace VidorudIvode {

namespace {

constexpr const char* VISITED_AREAS_COUNT_KEY = "visited_areas_in_total";
constexpr const char* BLOCK_TAG = "block_tag_";

bool WasVisited(SceneNames scene)
{
    return SavedData::GetInt("SceneVisited_" + std::string(engine::NameOf(scene))) == 1;
}

} // namespace

void NewTagDisplay::Fields(engine::FieldVisitor& f)
{
    BouncingHint::Fields(f);
    f("tagRenderer", graphic);
    f("associatedScene", associatedScene);
    f("debug", debug);
}

void NewTagDisplay::Started()
{
    BouncingHint::Started();
    SetAlpha(0);
    IntroManager* intro = IntroManager::Instance();
    if (!intro)
        return;
    intro->OnIntroStateChanged.Add(this, &NewTagDisplay::OnIntroStateChanged);
    // Away from the map only the registration happens here; the check waits for the change to the
    // map state. Show may register the tag again, which AddOnce tolerates.
    if (intro->State() == IntroState::Map)
        UpdateVisibility();
    else if (auto* indicators = NewTagIndicatorManager::Instance())
        indicators->RegisterTag(*this);
}

void NewTagDisplay::Destroyed()
{
    Unregister();
    BouncingHint::Destroyed();
}

void NewTagDisplay::OnIntroStateChanged(IntroState state)
{
    if (state == IntroState::Map) {
        UpdateVisibility();
    } else if (state == IntroState::Intro && IsVisible()) {
        // Gives the arrow back at once instead of after the animation.
        Unregister();
        HideWithAnimation();
    }
}

// Visibility

std::string NewTagDisplay::DisplayBlockKey() const { return BLOCK_TAG + std::string(engine::NameOf(associatedScene)); }

/// The gift shop does not count, since every player passes through it.
bool NewTagDisplay::IsForNewPlayer() const
{
    const int visitedAreas = SavedData::GetInt(VISITED_AREAS_COUNT_KEY);
    // One visited area still counts as new if it is the gift shop; one visit elsewhere, or a count
    // of two, does not.
    return !debug && (visitedAreas == 0 || (visitedAreas == 1 && WasVisited(SceneNames::GlimmosGifts)));
}

void NewTagDisplay::UpdateVisibility()
{
    if (SavedData::GetInt(DisplayBlockKey()) == 1)
        return Hide();
    if (IsForNewPlayer()) {
        // The block is saved, so this tag stays hidden on later checks, even once the player has
        // visited more areas.
        SavedData::SetInt(DisplayBlockKey(), 1);
        return Hide();
    }
    if (WasVisited(associatedScene))
        Hide();
    else if (!IsVisible())
        Show();
}

// Showing and hiding

void NewTagDisplay::Unregister()
{
    if (auto* indicators = NewTagIndicatorManager::Instance())
        indicators->UnregisterTag(*this);
}

void NewTagDisplay::Show()
{
    BouncingHint::Show();
    if (auto* indicators = NewTagIndicatorManager::Instance())
        indicators->RegisterTag(*this);
}

void NewTagDisplay::Hide()
{
    Unregister();
    BouncingHint::Hide();
}

} // namespace VidorudIvode
