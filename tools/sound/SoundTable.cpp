#include "tools/sound/SoundTable.h"

#include "engine/reflection/Fields.h"

namespace synth {

void Family::Fields(engine::FieldVisitor& f)
{
    style.Fields(f);
    f("variants", variants);
    f("pitch", pitch);
    f("sounds", sounds);
}

void SoundTable::Fields(engine::FieldVisitor& f)
{
    f("patches", patches);
    f("families", families);
}

} // namespace synth
