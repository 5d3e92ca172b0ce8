#pragma once

#include "engine/reflection/Enum.h"
#include "game/core/MonoSingleton.h"

namespace RuvuDiverAnalytics {
class EventNameContainerSO;
}

namespace VidorudIvode {

class RateUsPanelController;
class RateUsStoreRequestHandler;

ENGINE_ENUM(PanelOpenTrigger, NotSet = 0, SecretEvent = 1, AvatarCreation = 2)

/// Opens the rating panel once per install: some time after a listed analytics event, or after the
/// dress-up screen. Lives as long as the run.
class RateUsManager final : public MonoSingleton<RateUsManager> {
public:
    static constexpr float DELAY_BEFORE_SHOWING_AFTER_EVENT = 20;
    static constexpr const char* PANEL_WAS_SHOW_SAVE_KEY = "rate_us_panel_shown";

    void ShowAfterCharCreation();
    bool IsPanelActive() const;
    void OnInternalRatingButtonClickedAction(int rating);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnEventSend(const std::string& statName);
    // Routines, because a scene change cancels all tweens.
    engine::Routine ShowAfterEvent();
    engine::Routine ShowAfterDressingUp();
    void TryToShowPanel(PanelOpenTrigger trigger);
    static bool CanShowPanel();
    void ReportRating(int rating) const;

    int ratingThreshold = 5; // from here on the store is asked for a review
    engine::Ref<RateUsStoreRequestHandler> requestHandler;
    engine::Ref<RateUsPanelController> panelController;
    engine::Ref<RuvuDiverAnalytics::EventNameContainerSO> triggerEvents;

    bool wasRatingGiven = false;
    std::string panelOpenEventLabel;
    PanelOpenTrigger panelOpenTrigger = PanelOpenTrigger::NotSet;
    engine::RoutineId afterEventDelayCoroutine = 0; // never cleared: only the run's first event counts
    engine::RoutineId afterCreationCoroutine = 0;
};

} // namespace VidorudIvode
