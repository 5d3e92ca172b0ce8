/*
 * Runs a surface that displays an ad, and the taps on it. Switching on registers the unit with
 * AdServices and asks for an ad; SetShowing moves it from Enabled to ShowingAd, and switching off
 * returns it to Disabled. The click handler follows the unit's handleClick flag and passes taps to
 * Interact.
 */
#include "services/ads/units/InGameAdUnit.h"

#include "engine/physics/Collider.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Renderer.h"
#include "services/ads/AdServices.h"

namespace Kivorra {

void InGameAds::InGameAdUnitConfig::Fields(engine::FieldVisitor& f)
{
    f("renderType", renderType);
    f("aspectRatio", aspectRatio);
}

void InGameAdUnit::Fields(engine::FieldVisitor& f)
{
    f("config", config);
    f("Placeholder", placeholder);
    f("InteractableUnit", interactableUnit);
    f("deactivatePlaceholderRendererOnAwake", deactivatePlaceholderRendererOnAwake);
    f("handleClick", handleClick);
    f("InteractEvent", InteractEvent);
    f("OnAdDisplayed", OnAdDisplayed);
}

void InGameAdUnit::Created()
{
    if (deactivatePlaceholderRendererOnAwake)
        DeactivatePlaceholderRenderer();
}

void InGameAdUnit::SwitchedOn()
{
    AdServices::AddInGameAdUnit(*this);
    // Must come before Show: SetShowing ignores a unit that is not Enabled, so a service answering
    // during the call would be dropped.
    state = State::Enabled;
    Show();
}

void InGameAdUnit::SwitchedOff()
{
    AdServices::RemoveInGameAdUnit(*this);
    activeService = nullptr;
    state = State::Disabled;
}

bool InGameAdUnit::Show()
{
    // A unit that already shows an ad answers false without asking AdServices.
    return state != State::ShowingAd && AdServices::ShowAd(AdLocation::KEYWORD_IN_GAME, {}, {.inGameAdUnit = this});
}

void InGameAdUnit::SetShowing(AdService& service)
{
    if (state != State::Enabled)
        return;
    activeService = service;
    state = State::ShowingAd;
}

void InGameAdUnit::DeactivatePlaceholderRenderer()
{
    if (auto* renderer = placeholder ? placeholder->Get<engine::Renderer>() : nullptr)
        renderer->SetEnabled(false);
}

void InGameAdUnit::Interact()
{
    if (interactableUnit)
        InteractEvent(*this);
}

void InGameAdUnit::SetHandleClick(bool on)
{
    // Listeners hear of changes only: setting true when it is already true raises nothing.
    if (std::exchange(handleClick, on) != on)
        HandleClickStateChangedEvent(*this, on);
}

void InGameAdUnitClickHandler::Created()
{
    adUnit = GetInParents<InGameAdUnit>();
    if (!adUnit)
        return SetEnabled(false);
    // The event tells only of later changes, so the present value is applied by hand first.
    Follow(*adUnit, adUnit->HandleClick());
    adUnit->HandleClickStateChangedEvent.Add(this, &InGameAdUnitClickHandler::Follow);
}

void InGameAdUnitClickHandler::Follow(InGameAdUnit&, bool handleClick)
{
    SetEnabled(handleClick);
    if (auto* collider = Get<engine::Collider>())
        collider->SetEnabled(handleClick);
}

void InGameAdUnitClickHandler::PointerClick(const engine::PointerEvent&)
{
    if (IsOn() && adUnit)
        adUnit->Interact();
}

void ForceInGameAdUnitSize::Fields(engine::FieldVisitor& f)
{
    f("placeholderTransform", placeholderTransform);
    f("adUnit", adUnit);
}

} // namespace Kivorra
