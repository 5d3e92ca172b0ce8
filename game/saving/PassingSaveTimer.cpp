/*
 * Runs a deadline that starts with the first touch and reports once when it has passed with
 * nothing touched.
 */
#include "game/saving/PassingSaveTimer.h"

#include "engine/input/Touches.h"
#include "engine/time/Time.h"

namespace VidorudIvode {

bool PassingSaveTimer::IsDue(float delay)
{
    const bool isTouched = !engine::Touches::Current().empty();
    // Further touches don't postpone it: touched at second 10 with a delay of 60, it stays due at
    // 70.
    if (isTouched && !due)
        due = engine::Time::UnscaledNow() + delay;
    if (isTouched || !due || engine::Time::UnscaledNow() < *due)
        return false;
    due.reset();
    return true;
}

void PassingSaveTimer::Hurry()
{
    if (due)
        due = 0;
}

} // namespace VidorudIvode
