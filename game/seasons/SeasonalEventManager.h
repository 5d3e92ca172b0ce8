#pragma once

#include "game/core/MonoSingleton.h"
#include "game/seasons/SeasonalEventSO.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// Knows which events are on today, by the device's calendar, and has every scene decorated for them.
/// Lives as long as the run.
class SeasonalEventManager final : public MonoSingletonLazy<SeasonalEventManager> {
public:
    static constexpr const char* DECORATIONS_ENABLED_SAVEDATA_KEY = "SeasonalDecorationsEnabled";

    bool IsEventActive(SeasonalEvent type) const;
    /// The first active event of the list; null if none is active.
    SeasonalEventSO* GetCurrentEvent() const;

    /// "YYYY-MM-DD", in place of the device's date until the app ends. Anything else is logged and ignored.
    void SetTestDate(const std::string& date);
    void ResetToSystemDate();

    // The player's setting. It takes effect with the next scene load.
    static bool AreDecorationsEnabled();
    static void EnableDecorations();
    static void DisableDecorations();
    static void ToggleDecorations();

    /// Whether the scene has a decoration set for an active event.
    static bool AreAnyDecorationsAvailable();
    void TryToShowDecorations();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Started() override;

private:
    SeasonalEventSO::Date GetCurrentDate() const;

    std::vector<engine::Ref<SeasonalEventSO>> seasonalEvents; // by priority
    bool useTestDate = false;
    std::string testDate = "2025-04-20";
};

} // namespace VidorudIvode
