#pragma once

#include <string>
#include <vector>

namespace engine {
class FieldVisitor;
}

namespace VidorudIvode {

/// The ids of the items that the dress-up screen offers only because they were found in the town.
struct UnlockedItemsData {
    std::vector<std::string> unlockedItems; // in the order found

    static UnlockedItemsData LoadUnlockedItems();
    /// True when it was new.
    static bool TrySaveFoundItem(const std::string& itemID);
    static void SaveUnlockedItems(const std::vector<std::string>& itemIDs);

    bool Contains(const std::string& itemID) const;
    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode
