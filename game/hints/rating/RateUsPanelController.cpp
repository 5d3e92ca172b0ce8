/*
 * Runs the rating panel's stars and its closing. Each star registers itself with the panel when
 * created and passes its own rating on when tapped. The panel raises its event, fills the stars up
 * to the tapped one, and closes after the fill animation has had its time. Two flags steer this:
 * one marks that a rating was given, the other that a close is pending, which blocks reopening
 * until the panel is switched off.
 */
#include "game/hints/rating/RateUsPanelController.h"

#include "engine/core/Lists.h"
#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/effects/motion/Popup.h"

namespace VidorudIvode {

namespace {

// Serves both as the fill time of a star and as the wait before the panel closes, so lengthening
// the animation also keeps the panel open longer.
constexpr float STAR_SCALE_IN_DURATION = 0.2f;

} // namespace

void RateUsButton::Fields(engine::FieldVisitor& f)
{
    f("rating", rating);
    f("button", button);
    f("starPopup", starPopup);
    f("panelController", panelController);
}

void RateUsButton::Created()
{
    // A panel set through the fields wins; otherwise the nearest one up the hierarchy is taken.
    // The next lines use it unchecked, so a star must have one or the other.
    if (!panelController)
        panelController = GetInParents<RateUsPanelController>();
    panelController->AssignRateUsButton(*this);
    button->OnClick.Add(this, [this] { panelController->OnRateButtonClicked(rating); });
}

// Empties the star again, so the fill from an earlier tap does not show when the panel is next
// opened.
void RateUsButton::SwitchedOff()
{
    if (starPopup)
        starPopup->GetObject().SetActive(false);
}

// Delay and duration are set before the popup is activated, so both are in place when it appears.
void RateUsButton::ShowStarIn(float delay, float duration)
{
    starPopup->SetDelay(delay);
    starPopup->SetScaleDuration(duration);
    starPopup->GetObject().SetActive(true);
}

void RateUsPanelController::Fields(engine::FieldVisitor& f)
{
    f("closeButton", closeButton);
    f("OnInternalRatingButtonClicked", OnInternalRatingButtonClicked);
}

void RateUsPanelController::Created()
{
    closeButton->OnClick.Add(this, [this] { SetActiveStatus(false); });
}

// Only opening can be refused: while a close is pending the request is logged and dropped. Closing
// goes through at any time.
void RateUsPanelController::SetActiveStatus(bool active)
{
    if (active && isClosing)
        return engine::LogInfo("Panel was already shown!");
    GetObject().SetActive(active);
}

void RateUsPanelController::CloseIfAlreadyUsed()
{
    if (!used)
        return;
    engine::LogInfo("Panel was already used!");
    SetActiveStatus(false);
}

// Adding once keeps a star that registers again from being filled twice per tap.
void RateUsPanelController::AssignRateUsButton(RateUsButton& button) { engine::AddOnce(rateUsButtons, button); }

void RateUsPanelController::OnRateButtonClicked(int rating)
{
    // Listeners hear of the rating before the stars fill and before the panel counts as used.
    OnInternalRatingButtonClicked(rating);
    // A rating of 3 fills the stars rated 1, 2 and 3 together, with no delay between them. Empty
    // references are skipped.
    for (const engine::Ref<RateUsButton>& star : rateUsButtons)
        if (star && star->Rating() <= rating)
            star->ShowStarIn(0, STAR_SCALE_IN_DURATION);
    used = true;
    // The exchange lets only the first tap start the closing routine. A second tap within the 0.2
    // seconds still raises the event and may fill more stars, but does not put off the close.
    if (!std::exchange(isClosing, true))
        StartRoutine(CloseAfter(STAR_SCALE_IN_DURATION));
}

engine::Routine RateUsPanelController::CloseAfter(float seconds)
{
    co_await engine::Seconds(seconds);
    SetActiveStatus(false);
}

} // namespace VidorudIvode
