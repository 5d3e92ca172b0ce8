/*
 * Dresses the active scene for the events that are on. Each set asks SeasonalEventManager whether
 * its event type is active; if so, its decorations are set up and the scene's sprites are then
 * swapped for that season's pictures.
 */
#include "game/seasons/SeasonalDecorationsController.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/FindAll.h"
#include "game/seasons/SeasonalEventManager.h"
#include "game/seasons/SeasonalImage.h"

#include <algorithm>

namespace VidorudIvode {
namespace {

/// Views, lawns and trees have a second picture for some seasons.
void ShowPicturesOf(SeasonalEvent season)
{
    for (auto* renderer : engine::FindAllIn<engine::SpriteRenderer>(engine::Scenes::Active(), true)) {
        const engine::Sprite* picture = renderer->GetSprite();
        // Pictures are matched to their seasonal versions as files, so sprites without a path are
        // left out.
        if (!picture || picture->Path().empty())
            continue;
        // Null means no version for this season, and the renderer keeps its picture.
        if (engine::Sprite* seasonal = PictureIn(season, *picture))
            renderer->SetSprite(seasonal);
    }
}

} // namespace

void SeasonalDecorations::Fields(engine::FieldVisitor& f)
{
    f("SeasonalEvent", seasonalEvent);
    f("decorations", decorations);
}

bool SeasonalDecorations::IsActive() const
{
    const auto* seasons = SeasonalEventManager::Instance();
    // A set without an event, or a scene without the manager, counts as inactive.
    return seasonalEvent && seasons && seasons->IsEventActive(seasonalEvent->EventType());
}

void SeasonalDecorationsController::Fields(engine::FieldVisitor& f)
{
    f("seasonalDecorations", seasonalDecorations);
    f.Shown("areDecorationsActive", areDecorationsActive);
}

void SeasonalDecorationsController::TryToEnableCurrentEventDecorations()
{
    for (const SeasonalDecorations& set : seasonalDecorations)
        if (set.IsActive()) {
            set.EnableAllDecorations(*this);
            // With two active sets, the second looks up the sprites that the first has already put
            // in place.
            ShowPicturesOf(set.seasonalEvent->EventType());
            areDecorationsActive = true;
        }
}

bool SeasonalDecorationsController::AreAnyDecorationsAvailable() const
{
    return std::ranges::any_of(seasonalDecorations, &SeasonalDecorations::IsActive);
}

} // namespace VidorudIvode
