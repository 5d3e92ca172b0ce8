#pragma once

namespace VidorudIvode {

/// Keeps the running game in step with its data folder when that is copied, wiped or replaced as a whole.
class SavedGame {
public:
    /// From now on a snapshot includes the open room, and a load or a reset leads to the town without saving the room.
    static void FollowSnapshots();
    /// Drops the changes that wait and all that is cached of the old records, which the next save would write back.
    static void ReadAfresh();
};

} // namespace VidorudIvode
