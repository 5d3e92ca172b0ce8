#pragma once

#include "tools/content/Faults.h"

#include <filesystem>

namespace engine {
class Types;
}

namespace content {

struct BuildOptions {
    std::filesystem::path content;
    std::filesystem::path nodeModules; // has the installed sets of icons
    std::filesystem::path output;      // gets a .pack for each bundle
    std::filesystem::path cache;
    void (*registerTypes)(engine::Types&);
};

/// Turns the content folder into packs. Where anything is wrong, the packs stay as they were.
void Build(const BuildOptions& options, Faults& faults);

} // namespace content
