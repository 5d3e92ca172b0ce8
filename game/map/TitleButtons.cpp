/*
 * Connects the map scene's buttons to the intro sequences and the privacy policy. Validate fills
 * in missing button references, so that the later click subscriptions have something to attach to.
 * The parental gate adds no click handler: it switches the button's interactable state around a
 * press, and the click that follows the release passes or fails on that state.
 */
#include "game/map/TitleButtons.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "game/map/IntroManager.h"
#include "services/base/config/AppConfig.h"
#include "services/base/privacy/PrivacyPolicyController.h"

namespace VidorudIvode {

void StartButton::Fields(engine::FieldVisitor& f) { f("btnStart", btnStart); }

void StartButton::Validate()
{
    if (!btnStart)
        btnStart = Get<engine::Button>();
}

void StartButton::Created() { btnStart->OnClick.Add(this, &StartButton::StartGame); }

void StartButton::StartGame() { IntroManager::Instance()->StartSequenceToMap(); }

void MapBackButton::Fields(engine::FieldVisitor& f) { f("button", button); }

void MapBackButton::Validate()
{
    if (!button)
        button = Get<engine::Button>();
}

// Paired with SwitchedOff, so switching on again does not add a second handler.
void MapBackButton::SwitchedOn() { button->OnClick.Add(this, &MapBackButton::OnClick); }
void MapBackButton::SwitchedOff() { button->OnClick.Remove(this, &MapBackButton::OnClick); }
void MapBackButton::OnClick() { IntroManager::Instance()->StartSequenceToIntro(); }

void HoldForParents::Fields(engine::FieldVisitor& f)
{
    f("button", button);
    f("seconds", seconds);
}

void HoldForParents::Validate()
{
    if (!button)
        button = Get<engine::Button>();
}

void HoldForParents::PointerDown(const engine::PointerEvent&)
{
    pressedAt = engine::Time::Now();
    button->SetInteractable(false);
}

/// Runs just before the button's PointerClick.
void HoldForParents::PointerUp(const engine::PointerEvent&)
{
    // With 3 seconds, a press at 10.0 released at 12.9 leaves the button disabled, and a release
    // at 13.0 enables it in time for the click.
    button->SetInteractable(engine::Time::Now() - pressedAt >= seconds);
}

void PrivacyPolicyButton::Fields(engine::FieldVisitor& f)
{
    f.Method("ShowPrivacyPolicy", this, &PrivacyPolicyButton::ShowPrivacyPolicy);
}

void PrivacyPolicyButton::Created()
{
    Kivorra::AppConfig::OnConfigInitialized().Add(this, &PrivacyPolicyButton::ShowIfAvailable);
    // The config may be ready before this button exists, so the state is also set at once.
    ShowIfAvailable();
}

void PrivacyPolicyButton::ShowIfAvailable() { GetObject().SetActive(Kivorra::PrivacyPolicyController::IsAvailable()); }

void PrivacyPolicyButton::ShowPrivacyPolicy() { Kivorra::PrivacyPolicyController::Show(); }

} // namespace VidorudIvode
