#pragma once

#include "game/saving/SavableItemData.h"

#include <set>
#include <string>

namespace VidorudIvode {

/// The ids that any room, container or avatar lists, with all that is inside them. Reads every record of the town.
class OwnedIds {
public:
    OwnedIds();

    bool Contains(const std::string& id) const { return ids.contains(id); }
    /// Claims the item and its contents; false when it had an owner.
    bool Add(const std::string& id);

private:
    template <class Record>
    void AddContentsIn(std::string_view folder);
    void AddAll(const ContainerLists& lists);

    std::set<std::string> ids;
};

} // namespace VidorudIvode
