/*
 * Walks the digit objects in order and switches on the one at the requested position, switching
 * every other one off.
 */
#include "game/rotations/trucks/DigitalNumber.h"

#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void DigitalNumber::Fields(engine::FieldVisitor& f) { f("digits", digits); }

void DigitalNumber::SetActiveDigit(int index) const
{
    for (int position = 0; const engine::Ref<engine::Object>& digit : digits) {
        // Empty slots are skipped but still counted, so later digits keep their positions.
        if (digit)
            digit->SetActive(position == index);
        ++position;
    }
}

} // namespace VidorudIvode
