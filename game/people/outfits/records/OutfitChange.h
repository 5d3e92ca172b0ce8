#pragma once

#include "game/core/records/RecordFiles.h"

#include <optional>

namespace VidorudIvode {

/// Scope of a change to outfit records. In a room it waits for the room's next save, so that a killed game neither
/// loses nor duplicates a garment that moved between an avatar and the floor.
class OutfitChange {
public:
    OutfitChange();

private:
    std::optional<SaveWithNext> withRoom;
};

} // namespace VidorudIvode
