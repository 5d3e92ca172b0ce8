/*
 * Turns a click into a run of one belt. A pull needs both the station's permission, isActive, and
 * a lever that is back up, isReady. Changes to either flag go through UpdateVisuals, which shows
 * one of the two visuals and hides the other.
 */
#include "game/shops/delivery/DeliveryLever.h"

#include "engine/core/Delegate.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/effects/motion/PositionRecorder.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/shops/delivery/DeliveryConveyor.h"

namespace Delivery {

void DeliveryLever::Fields(engine::FieldVisitor& f)
{
    f("readyDuration", readyDuration);
    f("activeVisualGO", activeVisualGO);
    f("disabledVisualGO", disabledVisualGO);
    f("conveyor", conveyor);
    f("clickHander", clickHander);
    f("posRecorder", posRecorder);
    f("OnLeverPull", OnLeverPull);
    f.Method("ActivateTest", this, &DeliveryLever::ActivateTest);
    f.Method("DeactivateTest", this, &DeliveryLever::DeactivateTest);
}

void DeliveryLever::Created() { clickHander->OnClick.Add(this, &DeliveryLever::Pull); }

void DeliveryLever::Started()
{
    posRecorder->AdjustDuration = false;
    posRecorder->SetToTarget();
    SetReady(true);
}

void DeliveryLever::Pull()
{
    if (!isActive || !isReady)
        return;
    // Cleared before the event and the animation, so another click during the pull is ignored.
    SetReady(false);
    OnLeverPull();
    // The way back up is chained to the way down, and the lever is ready again only after both.
    // The belt does not wait for this, nor the lever for the belt.
    posRecorder->AnimateToInitial(engine::Delegate<>(this, [this] {
        posRecorder->AnimateToTarget(readyDuration, engine::Delegate<>(this, [this] { SetReady(true); }));
    }));
    conveyor->StartConveyor();
}

void DeliveryLever::SetActiveStatus(bool active)
{
    isActive = active;
    UpdateVisuals();
}

void DeliveryLever::SetReady(bool ready)
{
    isReady = ready;
    UpdateVisuals();
}

void DeliveryLever::UpdateVisuals()
{
    activeVisualGO->SetActive(isActive && isReady);
    disabledVisualGO->SetActive(!(isActive && isReady));
}

} // namespace Delivery
