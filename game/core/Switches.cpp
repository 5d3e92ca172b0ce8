/*
 * Switches one object or a whole list on or off; the list version hands each reference to the
 * single one, which skips empty ones.
 */
#include "game/core/Switches.h"

#include "engine/scene/Object.h"

using engine::Ref;

namespace VidorudIvode {

void SetShown(const Ref<engine::Object>& object, bool shown)
{
    if (object)
        object->SetActive(shown);
}

void SetShown(const std::vector<Ref<engine::Object>>& objects, bool shown)
{
    for (const Ref<engine::Object>& object : objects)
        SetShown(object, shown);
}

} // namespace VidorudIvode
