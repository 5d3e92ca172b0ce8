#pragma once

#include "engine/render/Image.h"

#include <optional>
#include <string>
#include <vector>

namespace VidorudIvode {

/// The PNG files of the player's drawings, by base name. A name that would lead out of their folder is
/// logged and refused.
class DrawingFiles {
public:
    /// Empty for a missing file, and with an error in the log for a damaged one.
    static std::optional<engine::Image> Read(const std::string& name);

    // Both run in the background, in the order of the calls. What cannot be written, as on a full disk, stays in
    // memory, and the next save retries it.
    static void Write(const std::string& name, engine::Image image);
    static void Delete(const std::string& name);
    /// Deletes the drawings that are in memory only, apart from those of these items.
    static void DeleteUnwritten(const std::vector<std::string>& keptItems);

    static void WaitFor(const std::string& name);
};

} // namespace VidorudIvode
