/*
 * Asks for a rating after an avatar has been created or after one of the chosen analytics events.
 * Each way starts a routine that waits for a quiet moment and ends in TryToShowPanel, which checks
 * again and records the trigger. The answer comes back through
 * OnInternalRatingButtonClickedAction, which passes high ratings on to the store request and
 * reports the rating under its trigger.
 */
#include "game/hints/rating/RateUsManager.h"

#include "engine/core/Log.h"
#include "engine/input/Touches.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "game/analytics/EventNameContainerSO.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/hints/rating/ABTestingManager.h"
#include "game/hints/rating/RateUsPanelController.h"
#include "game/hints/rating/RateUsStoreRequestHandler.h"
#include "game/scenes/ScenesManagement.h"
#include "services/base/SavedData.h"

using Kivorra::SavedData;
using namespace RuvuDiverAnalytics;

namespace VidorudIvode {

namespace {

constexpr float kDelayAfterCreation = 0.5f;

/// The panel covers the room, so it must not open under a finger that carries something.
bool IsNobodyTouching() { return engine::Touches::Current().empty(); }

/// Such as a lock that is being dialled.
bool IsAnotherPanelOpen() { return engine::Canvas::Under(engine::Screen::Size() / 2) != nullptr; }

// Without a scene manager nothing counts as loading.
bool IsLoading() { return ScenesManagement::Instance() && ScenesManagement::Instance()->IsLoading(); }

} // namespace

void RateUsManager::Fields(engine::FieldVisitor& f)
{
    f("ratingThreshold", ratingThreshold);
    f("requestHandler", requestHandler);
    f("panelController", panelController);
    f("triggerEvents", triggerEvents);
    f.Method("ShowAfterCharCreation", this, &RateUsManager::ShowAfterCharCreation);
}

void RateUsManager::Created()
{
    MonoSingleton::Created();
    // A duplicate must stop here, or it would subscribe as well and events would be handled twice.
    if (Instance() != this)
        return;
    engine::Scenes::Keep(GetObject());
    engine::Scenes::OnLoaded().Add(this, [this](engine::Scene&) { panelController->CloseIfAlreadyUsed(); });
    RuvuDiverWrapper::OnEventSend().Add(this, &RateUsManager::OnEventSend);
    panelController->OnInternalRatingButtonClicked.Add(this, &RateUsManager::OnInternalRatingButtonClickedAction);
}

bool RateUsManager::IsPanelActive() const { return panelController && panelController->IsActive(); }

// When to ask

void RateUsManager::OnEventSend(const std::string& statName)
{
    // A non-zero id means a wait has been started, and later events then leave its label alone.
    if (afterEventDelayCoroutine != 0 || !triggerEvents->ContainsEvent(statName))
        return;
    // This check can already draw and save the A/B variant, before the panel is due.
    if (CanShowPanel())
        panelOpenEventLabel = statName;
    afterEventDelayCoroutine = StartRoutine(ShowAfterEvent());
}

engine::Routine RateUsManager::ShowAfterEvent()
{
    co_await engine::Seconds(DELAY_BEFORE_SHOWING_AFTER_EVENT);
    // All three conditions must hold at the same moment.
    co_await engine::Until([] { return !IsLoading() && IsNobodyTouching() && !IsAnotherPanelOpen(); });
    TryToShowPanel(PanelOpenTrigger::SecretEvent);
}

void RateUsManager::ShowAfterCharCreation()
{
    // Another creation restarts the wait instead of adding a second one.
    StopRoutine(afterCreationCoroutine);
    afterCreationCoroutine = StartRoutine(ShowAfterDressingUp());
}

engine::Routine RateUsManager::ShowAfterDressingUp()
{
    co_await engine::RealSeconds(kDelayAfterCreation);
    co_await engine::Until(IsNobodyTouching);
    TryToShowPanel(PanelOpenTrigger::AvatarCreation);
}

void RateUsManager::TryToShowPanel(PanelOpenTrigger trigger)
{
    // Things may have changed during the wait, for instance when the other trigger has shown the
    // panel.
    if (!CanShowPanel())
        return;
    panelController->SetActiveStatus(true);
    // Saved on showing, not on rating, so a panel closed without an answer doesn't come back.
    SavedData::SetInt(PANEL_WAS_SHOW_SAVE_KEY, 1);
    panelOpenTrigger = trigger;
}

bool RateUsManager::CanShowPanel()
{
    // Comes first, so that no variant is drawn once the panel has been shown.
    if (SavedData::GetInt(PANEL_WAS_SHOW_SAVE_KEY) != 0) {
        engine::LogInfo("Rate Us was already shown!");
        return false;
    }
    if (int variant = 0; !ABTestingManager::TryGetABTestData(variant)) {
        engine::LogInfo("Rate Us AB disabled!");
        return false;
    }
    return true;
}

// The answer

void RateUsManager::OnInternalRatingButtonClickedAction(int rating)
{
    // The exchange returns the old value: the first tap gets through and sets the flag, later ones
    // stop here.
    if (std::exchange(wasRatingGiven, true))
        return;
    // A rating equal to the threshold still leads to the store request; a lower one is only
    // reported.
    if (rating >= ratingThreshold)
        requestHandler->TryAskForReview();
    ReportRating(rating);
}

void RateUsManager::ReportRating(int rating) const
{
    // A rating of 4 gives "left_4_star_rating".
    const std::string stat = fmt::format("left_{}_star_rating", rating);
    if (panelOpenTrigger == PanelOpenTrigger::AvatarCreation)
        RuvuDiverWrapper::SendOnceEvent(
            {EventNames::ENGAGEMENT, Categories::RATINGS_AVATAR_CREATION, SubCategories::AFTER_CHAR_CREATION, stat});
    else if (panelOpenTrigger == PanelOpenTrigger::SecretEvent)
        RuvuDiverWrapper::SendOnceEvent({EventNames::ENGAGEMENT, Categories::RATINGS_SECRETS,
                                         SubCategories::GetAfterSecretCategory(panelOpenEventLabel), stat});
}

} // namespace VidorudIvode
