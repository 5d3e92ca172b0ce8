/*
 * Keeps asking for a panel ad until one can be shown. Show goes to Showing if AdServices can show
 * at the start panel location, otherwise to Waiting, from which Update tries again each frame.
 * Hide returns to Disabled, which also ends the waiting.
 */
#include "services/ads/units/PanelAdController.h"

#include "engine/reflection/Fields.h"
#include "services/ads/AdServices.h"
#include "services/base/KivoLogger.h"
#include "services/devtools/SDKDebug.h"

namespace Kivorra {

void PanelAdController::Fields(engine::FieldVisitor& f)
{
    f("animationOnClose", animationOnClose);
    f("autoShow", autoShow);
    f("autoClose", autoClose);
    f.Method("Show", this, &PanelAdController::Show);
    f.Method("Hide", this, &PanelAdController::Hide);
}

void PanelAdController::Started()
{
    // Another script may have called Show already; its Waiting or Showing state is left alone.
    if (autoShow && state == State::Disabled)
        Show();
    printLogs = SDKDebug::IsServiceInTestMode(SDKDebug::ServiceName::KivoAds);
}

void PanelAdController::Update()
{
    if (state == State::Waiting)
        Show();
}

void PanelAdController::Destroyed()
{
    // With autoClose off, a panel on screen is not hidden when this component goes.
    if (autoClose)
        Hide();
}

void PanelAdController::Show()
{
    if (printLogs)
        Logging::KivoLogger::Log("PanelAdController.Show");
    if (state == State::Showing)
        return;
    state = AdServices::CanShowAd(AdLocation::KEYWORD_START_PANEL) ? State::Showing : State::Waiting;
    if (state == State::Showing)
        AdServices::ShowAd(
            AdLocation::KEYWORD_START_PANEL); // the in-house network returns false even when it shows one
}

void PanelAdController::Hide()
{
    if (printLogs)
        Logging::KivoLogger::Log("PanelAdController.Hide");
    AdServices::HidePanelAd(animationOnClose);
    state = State::Disabled;
}

} // namespace Kivorra
