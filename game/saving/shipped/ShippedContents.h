#pragma once

#include "engine/scene/Forward.h"
#include "game/saving/Forward.h"

#include <string>

namespace VidorudIvode {

/// The designer's form of a room's default contents: the rows of content/shipped (see docs/content.md).
class ShippedContents {
public:
    /// The scene's items and avatars as they lie now, so that a room can be furnished by playing.
    static std::string Describe(const engine::Scene& scene);

    /// What a row's "place" is matched against: the path of the holder's n-th container below the holder.
    static std::string PlacePath(const SavableStaticContainer& holder, size_t index);
};

} // namespace VidorudIvode
