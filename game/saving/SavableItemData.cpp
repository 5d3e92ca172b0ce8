#include "game/saving/SavableItemData.h"

#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void SavableItemData::Fields(engine::FieldVisitor& f)
{
    f("id", id);
    f("prefabName", prefabName);
    f("position", position);
    f("isInsideOtherObject", isInsideOtherObject);
}

} // namespace VidorudIvode
