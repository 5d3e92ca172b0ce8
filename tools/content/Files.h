#pragma once

#include <filesystem>
#include <span>
#include <string>
#include <vector>

namespace content {

/// Throws when it cannot be read.
std::string ReadFile(const std::filesystem::path& file);

/// Atomic: writes a temporary file and renames it.
/// A file that already has this content is left untouched.
void WriteFile(const std::filesystem::path& file, std::span<const char> bytes);

} // namespace content
