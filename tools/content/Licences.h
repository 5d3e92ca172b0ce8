#pragma once

#include <filesystem>
#include <string>

namespace content {

/// The licence notices of the pictures, the font and the libraries that the game contains.
std::string CollectLicences(const std::filesystem::path& nodeModules);

} // namespace content
