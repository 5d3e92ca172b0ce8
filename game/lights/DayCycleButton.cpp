/*
 * A click asks GlobalLightsData to change the cycle and leaves the images alone; these are swapped
 * in Show, which the base class calls once the cycle differs.
 */
#include "game/lights/DayCycleButton.h"

#include "engine/reflection/Fields.h"
#include "engine/ui/Control.h"

namespace LightsSystem {

void DayCycleButton::Fields(engine::FieldVisitor& f)
{
    f("button", button);
    f("dayImage", dayImage);
    f("nightImage", nightImage);
}

void DayCycleButton::Validate()
{
    if (!button)
        button = Get<engine::Button>();
}

// Relies on a button that was assigned or that Validate has found.
void DayCycleButton::Created() { button->OnClick.Add(&GlobalLightsData::ChangeDayCycle); }

void DayCycleButton::Show(DayCycle dayCycle, bool /*animate*/)
{
    dayImage->SetActive(dayCycle == DayCycle::Night);
    nightImage->SetActive(dayCycle != DayCycle::Night);
}

} // namespace LightsSystem
