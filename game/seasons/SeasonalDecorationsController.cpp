#include "game/seasons/SeasonalDecorationsController.h"

#include "engine/reflection/Fields.h"
#include "game/seasons/SeasonalEventManager.h"

#include <algorithm>

namespace VidorudIvode {

void SeasonalDecorations::Fields(engine::FieldVisitor& f)
{
    f("SeasonalEvent", seasonalEvent);
    f("decorations", decorations);
}

bool SeasonalDecorations::IsActive() const
{
    const auto* seasons = SeasonalEventManager::Instance();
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
            areDecorationsActive = true;
        }
}

bool SeasonalDecorationsController::AreAnyDecorationsAvailable() const
{
    return std::ranges::any_of(seasonalDecorations, &SeasonalDecorations::IsActive);
}

} // namespace VidorudIvode
