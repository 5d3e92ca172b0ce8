#pragma once

#include "engine/scene/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

struct SavableItemData;
struct SavableStaticItemData;

/// The component record of a gift box. While an item is packed, no other record lists it.
struct PackedItemData {
    static constexpr const char* COMPONENT_KEY = "PackingBoxController";

    std::string PackedItemId;
    bool KeepsApart = false; // false in records of older versions, whose gifts could hide each other

    /// Empty for anything but a filled gift box.
    static std::string IdIn(const SavableStaticItemData& record);
    /// The ids of the items packed in the gift boxes among `records`, and of everything those items hold.
    static std::vector<std::string> IdsIn(const std::vector<SavableItemData>& records);
    /// For the item in a destroyed box: deletes its record and those of its contents. Persistent items keep theirs
    /// and are listed to reappear.
    static void Discard(const std::string& id);

    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode
