#pragma once

#include "game/saving/Forward.h"

#include <string>

namespace VidorudIvode {

/// Resets the record of a fixed container whose contents are not loaded to its shipped state, with the room's next
/// save. The records of the old contents are deleted; gifts among them come back in the gift storage.
void RestockRecord(const std::string& sceneName, SavableStaticContainer& container);

} // namespace VidorudIvode
