/*
 * Mirrors the panel's click state onto the freezer area's objects and effects. The same handler
 * serves the initial state in Started and later changes, so both give the same result.
 */
#include "game/locations/market/ElectricalPanelController.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/analytics/Discoveries.h"
#include "game/core/Switches.h"
#include "game/effects/FadeEffect.h"
#include "game/effects/motion/RotateAroundSelfEffect.h"
#include "game/effects/motion/ShakeEffect.h"
#include "game/items/clicks/ClickActionObjectChanger.h"

using engine::Ref;

namespace VidorudIvode {

void ElectricalPanelController::Fields(engine::FieldVisitor& f)
{
    f("objectChanger", objectChanger);
    f("onObjects", onObjects);
    f("offObjects", offObjects);
    f("propellersRotate", propellersRotate);
    f("shakeEffects", shakeEffects);
    f("fadeOnEffects", fadeOnEffects);
    f("fadeOffEffects", fadeOffEffects);
}

// Paired with SwitchedOff, so the panel listens only while it is switched on and does not
// subscribe twice.
void ElectricalPanelController::SwitchedOn()
{
    objectChanger->OnClickStateChanged.Add(this, &ElectricalPanelController::OnStateChanged);
}

void ElectricalPanelController::SwitchedOff()
{
    // The changer may already be gone when this runs.
    if (objectChanger)
        objectChanger->OnClickStateChanged.RemoveAll(this);
}

// Passes false for the click, so loading an area with the power off reports no secret.
void ElectricalPanelController::Started() { OnStateChanged(objectChanger->CurrentState(), false); }

void ElectricalPanelController::OnStateChanged(int state, bool playerClicked)
{
    // Any state but 1 counts as off, so 0 and 2 have the same effect.
    const bool running = state == 1;
    SetShown(onObjects, running);
    SetShown(offObjects, !running);
    for (const Ref<RotateAroundSelfEffect>& propeller : propellersRotate)
        propeller->SetActiveEffectState(running);
    for (const Ref<ShakeEffect>& unit : shakeEffects)
        unit->SetShakeActiveState(running);
    for (const Ref<FadeEffect>& picture : fadeOnEffects)
        picture->SetEffectActiveState(running);
    // Runs opposite to fadeOnEffects, so one of the two groups is active at a time.
    for (const Ref<FadeEffect>& picture : fadeOffEffects)
        picture->SetEffectActiveState(!running);
    if (playerClicked && !running)
        RuvuDiverAnalytics::ReportSecret("turned_off_freezer_area");
}

} // namespace VidorudIvode
