#pragma once

#include <filesystem>
#include <string>

namespace content {

/// The licence notices of the icon sets and fonts that ship with the game.
std::string CollectLicences(const std::filesystem::path& nodeModules);

} // namespace content
