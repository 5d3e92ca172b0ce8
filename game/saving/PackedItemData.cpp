#include "game/saving/PackedItemData.h"

#include "engine/reflection/Fields.h"
#include "engine/reflection/Records.h"
#include "game/saving/SavableItemData.h"

namespace VidorudIvode {

void PackedItemData::Fields(engine::FieldVisitor& f) { f("<PackedItemId>k__BackingField", PackedItemId); }

std::string PackedItemData::IdIn(const SavableStaticItemData& record)
{
    PackedItemData packed;
    for (const auto& [key, json] : record.componentsData)
        if (key == COMPONENT_KEY)
            engine::FromJson(json, packed);
    return packed.PackedItemId;
}

} // namespace VidorudIvode
