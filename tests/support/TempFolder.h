#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

/// An empty folder that goes with this, in memory if the machine has room for it there.
class TempFolder {
public:
    TempFolder()
    {
        char inMemory[] = "/dev/shm/town-test-XXXXXX", onDisk[] = "/tmp/town-test-XXXXXX";
        const char* made = mkdtemp(inMemory);
        path = made ? made : mkdtemp(onDisk);
    }
    ~TempFolder()
    {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    TempFolder(const TempFolder&) = delete;
    TempFolder& operator=(const TempFolder&) = delete;

    const std::string& Path() const { return path; }
    std::string operator/(std::string_view name) const { return path + "/" + std::string(name); }

private:
    std::string path;
};
