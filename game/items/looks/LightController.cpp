/*
 * Keeps a lamp's glow object and light sources in step with the click state of stateChanger, which
 * must be set. Created subscribes Show to state changes and also calls it once, so the lamp looks
 * right before the first tap. SetLightState changes only the state and leaves the visuals to that
 * event.
 */
#include "game/items/looks/LightController.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/lights/LightSource.h"
#include "game/lights/LightsUtility.h"
#include "game/lights/LitColorBase.h"

namespace LightsSystem {

void LightController::Fields(engine::FieldVisitor& f)
{
    f("stateChanger", stateChanger);
    f("lightOnGO", lightOnGO);
    f("invertLightValue", invertLightValue);
    f("lightSources", lightSources);
    f.Getter("IsLightOn", this, &LightController::IsLightOn);
}

void LightController::Created()
{
    stateChanger->OnClickStateChanged.Add(this, &LightController::Show);
    Show(stateChanger->CurrentState(), false);
}

void LightController::Started()
{
    if (lightOnGO)
        for (const auto* picture : lightOnGO->GetAllInChildren<engine::SpriteRenderer>(true))
            LightsUtility::SetupLitSpriteRenderer(picture->GetObject()).SetAlwaysBright(true);
}

bool LightController::IsLightOn() const { return stateChanger->CurrentState() == 0; }

// Picks the state that Show turns into the wanted light. For an inverted lamp, on = true gives
// state 1, which Show displays as lit.
void LightController::SetLightState(bool on) { stateChanger->SetClickState(on != invertLightValue ? 0 : 1, false); }

void LightController::Show(int state, bool /*playerClicked*/)
{
    const bool isLit = (state == 0) != invertLightValue;
    if (lightOnGO)
        lightOnGO->SetActive(isLit);
    for (const engine::Ref<LightSource>& source : lightSources)
        if (source)
            source->SetEmitsLight(isLit);
}

} // namespace LightsSystem
