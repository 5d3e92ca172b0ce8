/*
 * Keeps one count of presses for all instances, which a press outside the rectangle sets back to
 * zero.
 */
#include "services/devtools/console/ActionButton.h"

#include "engine/core/PerRun.h"
#include "engine/input/Touches.h"
#include "engine/ui/UiRect.h"

namespace Kivorra {

namespace {
engine::PerRun<int> actionCounted;
}

int ActionButton::ActionCounted() { return *actionCounted; }
void ActionButton::Reset() { *actionCounted = 0; }

void ActionButton::Update()
{
    // Presses inside, inside, outside, inside give 1, 2, 0, 1. Frames without a press leave the
    // count alone.
    if (const engine::Touch* press = engine::Touches::PrimaryPress())
        *actionCounted = Get<engine::UiRect>()->ContainsScreenPoint(press->position) ? *actionCounted + 1 : 0;
}

} // namespace Kivorra
