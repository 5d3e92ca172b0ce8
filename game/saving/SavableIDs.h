#pragma once

#include <string>

namespace VidorudIvode {

class SavableStaticItem;

/// Who in the loaded scenes is called what, so that no two share an id, and records find their things.
class SavableIDs {
public:
    static SavableStaticItem* Find(const std::string& id);
    /// The first that comes with an id keeps it.
    static void Add(SavableStaticItem& item);
    static void Remove(SavableStaticItem& item);
};

} // namespace VidorudIvode
