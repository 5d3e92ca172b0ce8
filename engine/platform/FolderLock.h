#pragma once

#include <string>

namespace engine {

/// Advisory inter-process lock on a folder. Released when the process exits, even on a crash.
class FolderLock {
public:
    explicit FolderLock(const std::string& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

    /// Also false if the folder cannot be locked at all, which must not stop the game.
    bool IsTakenByAnother() const { return isTakenByAnother; }

private:
    int handle;
    bool isTakenByAnother;
};

} // namespace engine
