#pragma once

#include <filesystem>
#include <string>

namespace content {

/// The notices that go along with the installed pictures and fonts wherever the game goes.
std::string CollectLicences(const std::filesystem::path& nodeModules);

} // namespace content
