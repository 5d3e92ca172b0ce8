#pragma once

#include "tools/content/Faults.h"

#include <filesystem>

namespace engine {
class Types;
}

namespace content {

struct BuildOptions {
    std::filesystem::path content;
    std::filesystem::path nodeModules; // contains the installed icon sets
    std::filesystem::path output;      // receives one .pack per bundle
    std::filesystem::path cache;
    std::filesystem::path code; // the project's folder, to warn of content that neither content nor code uses; optional
    void (*registerTypes)(engine::Types&);
};

/// Builds the packs from the content folder. If there is any fault, the existing packs are left unchanged.
void Build(const BuildOptions& options, Faults& faults);

} // namespace content
