#pragma once

#include <string>

namespace engine {

/// Keeps other processes that ask for the same lock out of a folder. It ends with the process, however that ends.
class FolderLock {
public:
    explicit FolderLock(const std::string& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

    /// False also where the folder cannot be locked at all: that must not stop the game.
    bool IsTakenByAnother() const { return isTakenByAnother; }

private:
    int handle;
    bool isTakenByAnother;
};

} // namespace engine
