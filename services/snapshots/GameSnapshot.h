#pragma once

#include "engine/reflection/Enum.h"

#include <cstdint>
#include <string>

namespace Kivorra::SavedDataManager {

ENGINE_ENUM(SnapshotStorageType, Local = 0, Online = 1)

/// A named copy of everything that the app has saved.
struct GameSnapshot {
    SnapshotStorageType storageType = SnapshotStorageType::Local;
    int64_t creationDate = 0; // UTC milliseconds
    std::string name;
    std::string path; // its folder, or the address to download it from
};

} // namespace Kivorra::SavedDataManager
