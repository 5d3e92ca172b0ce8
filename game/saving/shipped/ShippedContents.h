#pragma once

#include "engine/scene/Forward.h"
#include "game/saving/Forward.h"

#include <optional>
#include <string>
#include <string_view>

namespace VidorudIvode {

/// The designer's form of a room's default contents: the rows of content/shipped (see docs/content.md).
class ShippedContents {
public:
    static constexpr std::string_view ANIMATIONS_FOLDER = "Scriptable Objects/Animations/";

    /// The scene's items and avatars as they are now, so that a room can be furnished by playing. What avatars wear is
    /// not listed: that is their outfit.
    static std::string Describe(const engine::Scene& scene);

    /// The path of the holder's n-th container below the holder.
    static std::string PlacePath(const SavableStaticContainer& holder, size_t index);
    /// The container that a row's "place" means: the first whose path begins with it.
    static std::optional<size_t> FindPlace(const SavableStaticContainer& holder, std::string_view place);
};

} // namespace VidorudIvode
