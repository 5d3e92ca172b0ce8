#pragma once

#include "app/GameOptions.h"
#include "tools/support/TempFolder.h"

#include <filesystem>
#include <string>
#include <utility>

/// Options for a run with empty data folders.
inline town::GameOptions NewPlayerOptions(std::string scene = {})
{
    namespace fs = std::filesystem;
    static const TempFolder ownFolder; // benchmarks may run side by side
    const fs::path folder = ownFolder / "player";
    fs::remove_all(folder);
    return {.folders = {.data = folder / "data",
                        .preferences = folder / "preferences",
                        .content = fs::read_symlink("/proc/self/exe").parent_path().parent_path() / "content"},
            .scene = std::move(scene),
            .seed = 1,
            .offline = true,
            .size = {1280, 720}};
}
