#pragma once

#include <string>
#include <vector>

namespace VidorudIvode {

/// Completes the records of an older game, so that RoomRescue mistakes nothing in them for damage, and those of a game
/// that has lost its items.
class RecordsCleanup {
public:
    /// Call it before an update adds its contents to these scenes. It gives their new containers an empty record, and
    /// removes the records that older versions left behind of what was put on or opened.
    static void BeforeUpdate(const std::vector<std::string>& scenes);
    /// Removes the items without a record from all lists, so that shipped ones can be put back where they belong.
    static void ForgetLostItems();
};

} // namespace VidorudIvode
