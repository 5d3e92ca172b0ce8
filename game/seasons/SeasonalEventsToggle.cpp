/*
 * Ties a settings toggle to the saved decorations setting. At start it either hides the toggle,
 * when its event is over, or shows the saved state and begins to listen; a change flips the
 * setting and reloads the scene where that makes a visible difference.
 */
#include "game/seasons/SeasonalEventsToggle.h"

#include "engine/reflection/Fields.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/core/Switches.h"
#include "game/core/log/Log.h"
#include "game/scenes/ScenesManagement.h"
#include "game/seasons/SeasonalDecorationsController.h"
#include "game/seasons/SeasonalEventManager.h"
#include "game/widgets/buttons/SettingsToggle.h"

namespace VidorudIvode {

void SeasonalEventsToggle::Fields(engine::FieldVisitor& f)
{
    f("toggle", toggle);
    f("seasonalEvent", seasonalEvent);
    f("toggleParent", toggleParent);
}

void SeasonalEventsToggle::Started()
{
    // Without a manager the date cannot be checked, and the toggle stays on offer.
    if (const auto* seasons = SeasonalEventManager::Instance(); seasons && !seasons->IsEventActive(seasonalEvent)) {
        Log::MessageFormat("{0} is over, turning the settings toggle off", std::string(engine::NameOf(seasonalEvent)));
        SetShown(toggleParent, false);
        return;
    }
    // Set before the handler is added, so that this first state cannot reach OnToggleChanged and
    // flip the setting.
    toggle->SetState(SeasonalEventManager::AreDecorationsEnabled());
    toggle->OnToggleChanged.Add(this, &SeasonalEventsToggle::OnToggleChanged);
}

void SeasonalEventsToggle::OnToggleChanged(bool on)
{
    // This flips the setting whatever the value of on, so the toggle has to start in step with it.
    SeasonalEventManager::ToggleDecorations();
    const auto* decorations = SeasonalDecorationsController::Instance();
    // Decorations on show have to go, and available ones may have to appear. With neither, the
    // reload is spared.
    if (decorations && (decorations->AreDecorationsActive() || SeasonalEventManager::AreAnyDecorationsAvailable()))
        ScenesManagement::Instance()->ReloadCurrentScene();

    using namespace RuvuDiverAnalytics;
    if (!on && seasonalEvent == SeasonalEvent::Halloween)
        RuvuDiverWrapper::SendOnceEvent(
            {EventNames::PLAYER_BEHAVIOUR, Categories::GENERAL, SubCategories::HALLOWEEN, "disabled_halloween"});
}

} // namespace VidorudIvode
