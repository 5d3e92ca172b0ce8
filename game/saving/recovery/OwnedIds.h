#pragma once

#include "game/saving/SavableItemData.h"

#include <map>
#include <string>
#include <vector>

namespace VidorudIvode {

/// The ids that any room, container or avatar lists, with all that is inside them. Reads every record of the town.
class OwnedIds {
public:
    OwnedIds();

    bool Contains(const std::string& id) const { return templates.contains(id); }
    /// Those of the items that were made from that template.
    std::vector<std::string> MadeFrom(const std::string& prefabName) const;
    /// Claims the item and its contents; false when it had an owner.
    bool Add(const std::string& id);
    /// Claims the loose items that nothing lists, with their contents, and returns their ids. They lay in a room whose
    /// index is lost, and return with that.
    std::vector<std::string> AddLoose();
    bool IsIndexLost() const { return isIndexLost; }

private:
    template <class Record>
    void AddContentsIn(std::string_view folder);
    void AddAll(const ContainerLists& lists);

    std::map<std::string, std::string> templates; // by id; empty for what has no record
    bool isIndexLost = false;                     // that of any room
};

} // namespace VidorudIvode
