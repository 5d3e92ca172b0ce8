#pragma once

#include <string>

namespace VidorudIvode {

class SavableStaticItem;

/// Registry of the savable ids in the loaded scenes. Keeps new ids unique and maps records to objects.
class SavableIDs {
public:
    static SavableStaticItem* Find(const std::string& id);
    /// If the id is already taken, its first owner keeps it.
    static void Add(SavableStaticItem& item);
    static void Remove(SavableStaticItem& item);
};

} // namespace VidorudIvode
