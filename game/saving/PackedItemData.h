#pragma once

#include "engine/scene/Forward.h"

#include <string>

namespace VidorudIvode {

struct SavableStaticItemData;

/// The component record of a gift box. While an item is packed, no other record lists it.
struct PackedItemData {
    static constexpr const char* COMPONENT_KEY = "PackingBoxController";

    std::string PackedItemId;

    /// Empty for anything but a filled gift box.
    static std::string IdIn(const SavableStaticItemData& record);

    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode
