#pragma once

#include "tools/content/Source.h"

#include <string>
#include <vector>

namespace content {

/// Names the templates, data assets and pictures that no room, shipped item, table or line of code leads to, as
/// "file: what". `code` is the project's folder.
std::vector<std::string> FindUnreached(const std::vector<Source>& sources, const std::vector<Product>& products,
                                       const std::filesystem::path& code);

} // namespace content
