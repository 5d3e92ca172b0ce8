#pragma once

#include <filesystem>
#include <span>
#include <string>
#include <vector>

namespace content {

/// Throws when it cannot be read.
std::string ReadFile(const std::filesystem::path& file);

/// Aside first, then renamed, so that a half-written file is never seen. A file that says the same
/// already stays as it is.
void WriteFile(const std::filesystem::path& file, std::span<const char> bytes);

} // namespace content
