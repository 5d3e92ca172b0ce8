#pragma once

#include "game/saving/SavableItemData.h"

#include <string>

namespace VidorudIvode {

/// Brings back what a damaged or missing record has stranded in the room that is being restored.
class RoomRescue {
public:
    /// Shipped items whose own records are sound, and which no room, container or avatar lists any more. Each
    /// returns to the fixed container that it was shipped in, if that is here, else to the floor.
    /// With `alsoOthers`, what the player made or was given comes back too, also from rooms that were reset: ask for it
    /// only when a whole room has lost its records.
    static void RescueItems(const std::string& sceneName, bool alsoOthers);

    /// Puts the contents of furniture that an update has removed on the floor.
    static void EmptyRemoved(const SavableStaticContainerData& furniture, const std::string& sceneName);

    /// Avatars whose place is this scene and who were not restored, because their record or their seat's is lost, and
    /// those whom its avatar bar would list, if they had a record. True when one had lost the record, and with it the
    /// list of what they held.
    static bool RescueAvatars(const std::string& sceneName);
};

} // namespace VidorudIvode
